using System.Reflection;

namespace Solmira.Common.Core;

/// <summary>What this build knows about itself.</summary>
public static class BuildInfo
{
#if DEBUG
    public static bool IsDebugBuild => true;
#else
    public static bool IsDebugBuild => false;
#endif

    /// <summary>Such as "1.4.212"; the last part is the build number.</summary>
    public static string Version { get; } =
        typeof(BuildInfo).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;
}
