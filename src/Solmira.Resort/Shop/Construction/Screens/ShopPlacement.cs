using Solmira.Common.Tutorial;

namespace Solmira.Resort.Shop.Construction.Screens;

/// <summary>Takes a building from its card to the map, and charges for it once it stands.</summary>
internal sealed class ShopPlacement
{
    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    /// <summary>The building that a lesson asks for costs nothing.</summary>
    public bool IsTutorialBuilding(IShopItem item) =>
        m_tutorialManager.HasActiveTutorial && m_tutorialManager.CurrentTutorialBuilding == item.Key;

    public void AddNewIsoTileOnShop(IShopItem item, Vector2 worldPosition)
    {
        m_signalBus.Fire<OnBuyShopItemSignal>();
        m_screenManager.GetScreen<ShopScreen>().Hide();
    }
}
