using Solmira.Common.Debugging;

namespace Solmira.Game.Cheats;

internal sealed partial class SROptions
{
    private const string MEMORY = "Memory";
    private const string CRASH = "Crash";
    private const int TEXTURE_SIDE = 2048;

    private readonly List<BlankTexture> m_textures = [];

    [Option(CRASH)]
    public CrashCategory CrashType { get; set; }

    /// <summary>Holds on to 16 MiB.</summary>
    [Option(MEMORY)]
    public void CreateTexture() => m_textures.Add(new BlankTexture(TEXTURE_SIDE, TEXTURE_SIDE));

    [Option(MEMORY)]
    public void ReleaseTexture()
    {
        m_textures.ForEach(texture => texture.Dispose());
        m_textures.Clear();
    }

    [Option(CRASH)]
    public void GenerateCrash() => Runtime.Current.Host.Crash(CrashType);
}
