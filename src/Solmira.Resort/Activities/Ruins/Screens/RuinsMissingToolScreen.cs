namespace Solmira.Resort.Activities.Ruins.Screens;

/// <summary>Pack i is <c>ItensQuantities[i]</c> tools for <c>ItensPrices[i]</c> gems.</summary>
internal sealed record RuinsMissingToolScreenController(ItemID ItemId, List<int> ItensPrices, List<int> ItensQuantities)
    : IScreenController;

/// <summary>Sells packs of a tool that has run out.</summary>
internal sealed class RuinsMissingToolScreen : UIScreen<RuinsMissingToolScreenController>
{
    internal required Node m_offersContainer;
    internal required Label m_descriptionText;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    private readonly List<RuinsMissingToolItemView> m_offers = [];

    public static Node Template() =>
        RuinsCamp
            .Tent(
                Kit.Title("screen.ruins_missing_tool.title"),
                Kit.Body(out var description),
                Kit.Row().Named("Offers").Gap(50).Pinned(Anchor.Bottom, 190, 384).Out(out var offers)
            )
            .With(
                new RuinsMissingToolScreen
                {
                    m_offersContainer = offers,
                    m_descriptionText = description,
                    ShouldShowWorld = true,
                }
            );

    protected override void OnBeforeShow()
    {
        m_descriptionText.Text = m_itemManager.GetItem((int)Controller.ItemId).Description;
        SpawnToolItemViews();
    }

    private void SpawnToolItemViews()
    {
        var (tool, prices, quantities) = Controller;
        DeactivateItems(0, m_offers);
        if (prices.Count == 0 || prices.Count != quantities.Count)
        {
            Log.Error(
                $"{nameof(RuinsMissingToolScreen)} {nameof(SpawnToolItemViews)} : ERROR, itens price or quantity of tool with id: {tool} are with count 0 or diferent"
            );
            return;
        }

        InstantiateItems(
            prices.Count,
            m_offers,
            () => m_offersContainer.Spawn<RuinsMissingToolItemView>(RuinsMissingToolItemView.Template(m_offers.Count))
        );
        foreach (var (offer, quantity, price) in m_offers.Zip(quantities, prices))
        {
            offer.Node.SetActive(true);
            offer.SetItemView(tool, quantity, price);
        }
    }
}
