namespace Solmira.Common.Core.Assets;

/// <summary>The looks that have a name. They are shared: see <see cref="Visual.OwnLook"/>.</summary>
public static class LookAssets
{
    private const string PATH = "Scripts/Shaders/{0}.mat";

    /// <summary>Nothing calls this yet.</summary>
    public static Look? GetMaterialShader(this AssetService assets, string key) =>
        assets.GetAsset<Look>(string.Format(PATH, key));

    internal static void Register(AssetCatalogue catalogue) => catalogue.Map(AssetService.ROOT + PATH, Find);

    private static Look? Find(string key) =>
        key switch
        {
            "outline" => new Look { OutlineWidth = 5 },
            "grey" => new Look { Grey = 1 },
            "blur" => new Look { Blur = 8 },
            "dimmable" => new Look { ColorCode = ColorCode.GreenIsBrightness },
            _ => null,
        };
}
