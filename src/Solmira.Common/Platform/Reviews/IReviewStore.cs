namespace Solmira.Common.Platform.Reviews;

/// <summary>The store in which players rate the game, without leaving it. Nothing tells whether they did.</summary>
internal interface IReviewStore
{
    /// <summary>The version of the device's platform.</summary>
    int ApiLevel { get; }

    /// <summary>Asks for leave to show the review.</summary>
    ReviewOperation RequestReviewFlow();

    /// <param name="request">One that has succeeded.</param>
    ReviewOperation LaunchReviewFlow(ReviewOperation request);
}

/// <summary>A step of a review. It ends a frame or more after it was asked for.</summary>
internal sealed class ReviewOperation
{
    public bool IsDone { get; private set; }
    public ReviewErrorCode Error { get; private set; }

    public void Finish(ReviewErrorCode error) => (IsDone, Error) = (true, error);
}

internal enum ReviewErrorCode
{
    NoError = 0,
    ErrorRequestingFlow = 1,
    ErrorLaunchingFlow = 2,
    PlayStoreNotFound = 3,
}
