using Corvane.SDK;

namespace Solmira.Game.Startup.Content;

/// <summary>The experiments that the player takes part in; empty for none.</summary>
public sealed class ABGroups
{
    public string GameDataAB { get; set; } = "";
    public string LocalizationAB { get; set; } = "";
    public string FirebaseABGroup { get; set; } = "";
}

/// <summary>A short label of the content that this run uses, such as "main l:b g:a".</summary>
public static class BucketInfo
{
    public static string GetBucket() => GetBucket(out _);

    /// <param name="bucketAssigned">Whether the backend has named a bucket.</param>
    public static string GetBucket(out bool bucketAssigned)
    {
        var bucket = CorvaneSDK.ApiMatchController.ApiVersion?.ContentEnvironment;
        var groups = Runtime.Current.Scenes.Persistent.Container.Resolve<ABGroups>();
        bucketAssigned = !string.IsNullOrEmpty(bucket);
        return (bucketAssigned ? bucket : "N/A") + Label('l', groups.LocalizationAB) + Label('g', groups.GameDataAB);
    }

    private static string Label(char kind, string group) => group == "" ? "" : $" {kind}:{group}";
}
