using Corvane.SDK;
using Corvane.SDK.Internal;
using Solmira.Common.Debugging;
using Solmira.Common.Startup.Content;

namespace Solmira.Game.Cheats;

internal sealed partial class SROptions
{
    private const string BUILD_INFORMATION = "Build Information";

    [Option(BUILD_INFORMATION)]
    public string Version => BuildInfo.Version;

    [Option(BUILD_INFORMATION)]
    public string ContentBucketInUse => BucketInfo.GetBucket();

    [Option(BUILD_INFORMATION)]
    public string DeviceID => FennickPlayerPrefs.GetPlayerUniqueIdentifier();

    [Option(BUILD_INFORMATION)]
    public string ApiVersion => $"{CorvaneSDK.ApiMatchController.ApiVersion?.Version}";

    [Option(BUILD_INFORMATION)]
    public string ApiEnvironment => CorvaneHttp.ApiEnviroment;
}
