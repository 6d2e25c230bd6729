using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.UI;

/// <summary>How much of an item the player has now. It looks every frame, since money may also arrive unannounced.</summary>
internal sealed class Purse(int itemId, Node icon, Label amount) : Component
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    private int m_shown;

    protected override void OnEnable() => Write();

    protected override void OnLateUpdate()
    {
        if (m_storageManager.GetItemAmount(itemId) == m_shown)
            return;
        Write();
        icon.KillTweens(complete: true);
        icon.PunchScale(0.25f, 0.3f).Unscaled();
    }

    private void Write()
    {
        m_shown = m_storageManager.GetItemAmount(itemId);
        amount.SetNumber(m_currencyService.GetMultipliedHardCurrencyValueForText(m_shown, itemId), "N0");
    }
}
