namespace Solmira.Resort.Shop.Construction.Screens;

/// <param name="ShowCategoryScreen">Whether the shop opens on its categories, whichever tab is asked for.</param>
internal sealed record ShopControllerParams(bool ShowCategoryScreen);

internal sealed class ShopScreenController(ShopControllerParams parameters) : IScreenController
{
    public bool ForceShowCategoryScreen { get; private set; } = parameters.ShowCategoryScreen;

    public void SetForceCategoryShowOff() => ForceShowCategoryScreen = false;

    public sealed class Factory : Factory<ShopControllerParams, ShopScreenController>;
}
