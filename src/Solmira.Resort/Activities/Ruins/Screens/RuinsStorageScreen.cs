using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Activities.Ruins.Screens;

internal sealed class RuinsStorageScreenController : IScreenController;

/// <summary>The tablets that have been dug up. A tap on one offers to sell it.</summary>
internal sealed class RuinsStorageScreen : UIScreen<RuinsStorageScreenController>
{
    internal required Node m_itemsContainer;
    internal required Label m_speechText;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly StorageItem.Factory m_itemFactory = null!;

    private readonly List<StorageItem> m_ruinsItens = [];

    public static Node Template()
    {
        var crates = Kit.Row().Named("Tablets").Gap(0);
        return RuinsCamp
            .Tent(
                Kit.Title("screen.ruins_storage.title"),
                Kit.Body(out var speech),
                crates.Scaled(1.3f).Pinned(Anchor.Bottom, 190, 392)
            )
            .With(
                new RuinsStorageScreen
                {
                    m_itemsContainer = crates,
                    m_speechText = speech,
                    ShouldShowWorld = true,
                }
            );
    }

    protected override void OnBeforeShow()
    {
        ListenWhileShown<OnStorageSellItemSignal>(Load);
        Load();
    }

    // The barn takes its crates from the same pool.
    protected override void OnAfterHide() => ReturnCrates();

    private void Load()
    {
        ReturnCrates();
        foreach (var id in m_storageManager.GetItemsId(ItemType.RUINS_MATERIAL))
            m_ruinsItens.Add(m_itemFactory.Create(m_itemsContainer, id));
        m_speechText.Text = m_i18N.Get(
            m_ruinsItens.Count == 0 ? "screen.ruins_storage.empty" : "screen.ruins_storage.hint"
        );
    }

    private void ReturnCrates()
    {
        DeactivateItems(0, m_ruinsItens);
        m_ruinsItens.Clear();
    }
}
