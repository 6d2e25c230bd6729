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

    private RunningNumber m_number = null!;

    public ItemID ItemID => itemID;
    public Node Icon => icon;
    public Label QuantityText => amount;

    private int Held => m_storageManager.GetItemAmount((int)itemID);

    protected override void OnCreate() => m_number = new RunningNumber(this, Write);

    protected override void OnEnable() => m_number.Jump(Held);

    // Money may also arrive without a signal. What is in a chest is paid at once, but unpacked first.
    protected override void OnLateUpdate()
    {
        if (!m_screenManager.IsShown<LootBoxScreen>() && m_number.RunTo(Held))
            icon.Bump();
    }

    private void Write(int number) =>
        amount.SetNumber(m_currencyService.GetMultipliedHardCurrencyValueForText(number, (int)itemID));
}
