namespace Corvane.Runtime;

/// <summary>The kind of a failed backend operation.</summary>
public enum CorvaneErrorCode
{
    /// <summary>No failure; never handed to a caller.</summary>
    NONE = -1,

    /// <summary>Something threw while the answer was delivered, perhaps the success callback.</summary>
    UNKNOWN,

    /// <summary>The device is online, but the backend gave no answer.</summary>
    CONNECTION_ERROR,

    /// <summary>Status 500 or above.</summary>
    CRITICAL_ERROR,

    /// <summary>Status 400 to 499.</summary>
    VALIDATION_ERROR,

    /// <summary>The device is offline.</summary>
    LOCAL_INTERNET_ERROR,

    /// <summary>The answer is not an envelope of the expected response.</summary>
    SERIALIZATION_ERROR,
}
