using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Shop.Construction.Screens;

// What a guide needs to lead the player to a card.
internal sealed partial class ShopScreen
{
    private const float SLIDE_SPEED = 0.5f;
    private const float FAST_SLIDE_SPEED = 1;

    public bool IsScrollingByFunction { get; private set; }

    public List<ShopItemView> GetActiveItens() => m_cards.FindAll(card => card.IsActive);

    public ShopItemCategory FindTabCategoryByItemId(int id) =>
        m_shopItemManager
            .GetShopCategories()
            .FirstOrDefault(
                category => m_shopItemManager.GetShopItemsByCategory(category).Any(item => item.BuildingId == id),
                ShopItemCategory.Factories
            );

    public ShopDecorationFilters FindTabFilterByItemId(int id) => FilterOf(item => item.BuildingId == id);

    public ShopDecorationFilters FindTabFilterByItemKey(string key) => FilterOf(item => item.Key == key);

    public void ForceFilterTabChange(ShopDecorationFilters filter)
    {
        if (m_decorationCategoryTabs.ElementAtOrDefault((int)filter) is { } tab)
            tab.SetState(true);
        else
            OnFilterTabChanged(filter);
    }

    public bool ScrollToItem(ShopItemView view) => StartSliding(view, SlideToView);

    public bool FastScrollToItem(ShopItemView view) => StartSliding(view, FastSlideToView);

    protected override void OnDisable() => IsScrollingByFunction = false;

    private ShopDecorationFilters FilterOf(Func<IShopItem, bool> isWanted) =>
        m_shopItemManager.DecorationShopItems.FirstOrDefault(isWanted)?.FilterCategory ?? ShopDecorationFilters.Beach;

    private bool StartSliding(ShopItemView view, Func<ShopItemView, IEnumerator<Wait>> slide)
    {
        if (!GetActiveItens().Contains(view))
        {
            Log.Error("View Item's tab should be open.");
            return false;
        }
        IsScrollingByFunction = true;
        StartRoutine(slide(view));
        return true;
    }

    private IEnumerator<Wait> SlideToView(ShopItemView view) =>
        Slide(view, GetActiveItens().FindLastIndex(card => card.ItemKey == view.ItemKey), SLIDE_SPEED);

    private IEnumerator<Wait> FastSlideToView(ShopItemView view)
    {
        m_scrollRect.ScrollToStart();
        yield return Wait.Frame;
        yield return Wait.For(
            Slide(view, GetActiveItens().FindIndex(card => card.ItemKey == view.ItemKey), FAST_SLIDE_SPEED)
        );
    }

    /// <summary>Stops with the card in second place, or at the row's end.</summary>
    private IEnumerator<Wait> Slide(ShopItemView view, int place, float speed)
    {
        if (place >= 2)
        {
            m_scrollRect.NormalizedPosition = 0;
            var row = m_scrollRect.Content;
            var goal = row.LocalPosition.X - ((view.Node.Size.X + CARD_GAP) * (place - 1) - CARD_GAP);
            for (var position = 0f; position < 1 && row.LocalPosition.X > goal; )
            {
                m_scrollRect.NormalizedPosition = position = MathF.Min(1, position + Time.Delta * speed);
                yield return Wait.Frame;
            }
        }
        IsScrollingByFunction = false;
    }
}
