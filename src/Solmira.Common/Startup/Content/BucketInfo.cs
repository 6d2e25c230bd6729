using Corvane.SDK;
using Solmira.Common.Services.Analytics;

namespace Solmira.Common.Startup.Content;

/// <summary>A short label of the content that this run uses, such as "solmira l:b g:a".</summary>
public static class BucketInfo
{
    public static string GetBucket() => GetBucket(out _);

    /// <param name="bucketAssigned">Whether the backend has named a bucket.</param>
    public static string GetBucket(out bool bucketAssigned)
    {
        var bucket = CorvaneSDK.ApiMatchController.ApiVersion?.ContentEnvironment;
        bucketAssigned = !string.IsNullOrEmpty(bucket);
        return (bucketAssigned ? bucket : "N/A")
            + Label('l', AnalyticsExtensions.LocalizationAB)
            + Label('g', AnalyticsExtensions.GameDataAB);
    }

    private static string Label(char kind, string group) => group == "" ? "" : $" {kind}:{group}";
}
