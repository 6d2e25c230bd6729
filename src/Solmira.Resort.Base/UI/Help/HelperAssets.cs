namespace Solmira.Resort.UI.Help;

internal static class HelperAssets
{
    extension(AssetService assets)
    {
        public Sprite? GetHelperResource(string resource) =>
            assets.GetSprite(
                $"UI/Screens/HelperScreen/Sprites[{resource}]" is var path && assets.HasAsset(path)
                    ? path
                    : "UI/Screens/Mail/Sprites[inbox-picture1]"
            );
    }
}
