using Solmira.Resort.Shop.PiggyBank;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Resort.Hud.Offers;

internal sealed class HUDPiggyBank : HUDOfferEntry
{
    [Inject]
    private readonly IAPPersistence m_persistence = null!;

    [Inject]
    private readonly IAPService m_iapService = null!;

    [Inject]
    private readonly IIAPManager m_iapManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private PiggyBankScreenController? m_bank;

    public bool CanShow => m_bank is not null;

    public static Node Template(out HUDPiggyBank piggyBank) =>
        (piggyBank = new HUDPiggyBank()).Build("PiggyBank", "resort/icons/piggy");

    public void CheckRunningPiggyBank()
    {
        m_bank = null;
        StopTimer();
        if (
            m_persistence.RunningPiggyBank is { } running
            && m_iapManager.GetPiggyBankDataByID(running.ID) is { } data
            && m_iapService.IsActivePiggyBankStore(data.Store)
        )
        {
            m_bank = new(data, running);
            Timer.Run(running.EndDate);
        }
        Visible();
    }

    public override void Visible()
    {
        if (CanShow && !m_screenManager.GetScreen<PiggyBankScreen>().IsShown())
            base.Visible();
        else
            Invisible();
    }

    public override void OnOpenButtonClicked()
    {
        if (m_bank is not null)
            m_screenManager.GetScreen<PiggyBankScreen>().Show(m_bank);
    }

    protected override void OnTimeUp()
    {
        m_bank = null;
        Invisible();
    }
}
