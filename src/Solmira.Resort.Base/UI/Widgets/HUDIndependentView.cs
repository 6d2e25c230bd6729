using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.UI.Widgets;

/// <summary>How much of an item the player has, wherever a screen wants to show it.</summary>
internal sealed class HUDIndependentView(ItemID itemID, Node icon, Label amount) : Component
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private int m_shown;

    public ItemID ItemID => itemID;
    public Node Icon => icon;
    public Label QuantityText => amount;

    private int Held => m_storageManager.GetItemAmount((int)itemID);

    protected override void OnEnable() => Write();

    // Money may also arrive without a signal. What is in a chest is paid at once, but unpacked first.
    protected override void OnLateUpdate()
    {
        if (Held == m_shown || m_screenManager.IsShown<LootBoxScreen>())
            return;
        Write();
        icon.Bump();
    }

    private void Write()
    {
        m_shown = Held;
        amount.SetNumber(m_currencyService.GetMultipliedHardCurrencyValueForText(m_shown, (int)itemID));
    }
}
