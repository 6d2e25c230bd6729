/*
 * Chooses a backend address, asks it to match the build number, and then settles the environment
 * and the content bucket for the steps that follow. The first address comes from an override or
 * the kind of build, because only the answer tells whether this is a staging build. OnMatched then
 * applies the final environment and puts the bucket into the loading arguments.
 */
using Corvane.Http;
using Corvane.SDK;
using Corvane.SDK.Internal;

namespace Solmira.Common.Startup.Steps;

/// <summary>
/// The override is kept in the preferences as one of these numbers, so renumbering would change
/// what a stored override selects.
/// </summary>
public enum ServerEnvironment
{
    Dev = 1,
    Staging = 2,
    Live = 3,
}

/// <summary>The version match: learns from the backend which environment and which content this build is to use.</summary>
[LoadingGroup(GroupNames.LOADING)]
public sealed class CorvaneLoadingOperation(ICacheManager cache) : ServerLoadingOperation
{
    public const string OVERRIDE_ENVIRONMENT = "override_environment";
    public const string OVERRIDE_CONTENT_BUCKET = "override_content_bucket";

    public override float Progress => 1;
    public override string DisplayMessage =>
        Texts.GetOrDefault("loading_operation.corvane", "Connecting to the server");

    private static CorvaneSDKSettings Addresses => CorvaneSDK.CorvaneSDKSettings;

    protected override void Start(LoadingArguments args)
    {
        HttpLog.IsOn = FennickPlayerPrefs.GetInt(HttpLog.PREFERENCE) > 0;
        cache.Clear();
        // Forgets the match of an earlier attempt, so that OnMatched cannot take it for the new
        // one.
        CorvaneSDK.ApiMatchController.ApiVersion = null;
        CorvaneHttp.BuildNumber = ParseBuildNumber(BuildInfo.Version);
        if (FennickPlayerPrefs.HasKey(OVERRIDE_ENVIRONMENT))
            Apply((ServerEnvironment)FennickPlayerPrefs.GetInt(OVERRIDE_ENVIRONMENT, -1));
        else
            CorvaneHttp.BaseUrl = BuildInfo.IsDebugBuild ? Addresses.DevEndPoint : Addresses.LiveEndPoint;

        CorvaneSDK.ApiMatchController.GetMatchByBuildNumber(
            CorvaneHttp.BuildNumber,
            _ => OnMatched(args),
            error =>
            {
                Log.Error(error.Message);
                Fail();
            }
        );
    }

    /// <summary>
    /// Uses what follows the last dot: "1.4.207" gives 207, while "1.4.207b" cannot be parsed and
    /// gives 0.
    /// </summary>
    private static uint ParseBuildNumber(string version)
    {
        if (!uint.TryParse(version.Split('.')[^1], out var number))
            Log.Error("Could not parse application version. Build number will be defined as 0.");
        return number;
    }

    /// <summary>
    /// Sets the name and the address as a pair. A number outside the enum, such as the fallback of
    /// -1, leaves both as they were.
    /// </summary>
    private static void Apply(ServerEnvironment environment) =>
        (CorvaneHttp.ApiEnviroment, CorvaneHttp.BaseUrl) = environment switch
        {
            ServerEnvironment.Dev => ("dev", Addresses.DevEndPoint),
            ServerEnvironment.Staging => ("staging", Addresses.StagingEndPoint),
            ServerEnvironment.Live => ("live", Addresses.LiveEndPoint),
            _ => (CorvaneHttp.ApiEnviroment, CorvaneHttp.BaseUrl),
        };

    private void OnMatched(LoadingArguments args)
    {
        if (CorvaneSDK.ApiMatchController.ApiVersion is not { } match)
        {
            Fail();
            return;
        }
        // An override outranks the match. Without one, staging is tested first, so a debug build
        // that is matched as staging uses staging and not dev.
        if (!FennickPlayerPrefs.HasKey(OVERRIDE_ENVIRONMENT))
            Apply(
                match.IsStaging ? ServerEnvironment.Staging
                : BuildInfo.IsDebugBuild ? ServerEnvironment.Dev
                : ServerEnvironment.Live
            );
        // Written into the match itself, so that it and the loading arguments name the same
        // bucket.
        if (FennickPlayerPrefs.GetString(OVERRIDE_CONTENT_BUCKET) is not "" and var bucket)
            match.ContentEnvironment = bucket;
        args.SetString("content_bucket", match.ContentEnvironment ?? "");
        args.Refresh();
        Succeed();
    }
}
