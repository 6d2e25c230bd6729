using Solmira.Common.Tutorial;
using Solmira.Resort.UI;

namespace Solmira.Resort.Trade.Dealer.Screens;

/// <summary>Lies over the products with the contracts, with what the dealer has found, or with her break.</summary>
internal sealed partial class DrugDealerHiringScreen : UIScreen<IScreenController>
{
    private const string TEXTS = "screen.drug_dealer_contract.";

    internal required Node m_contractPage;
    internal required Node m_itemsPage;
    internal required Node m_breakPage;
    internal required Node m_contractContainer;
    internal required Node m_fetchItemsContainer;
    internal required Button m_newSearchButton;
    internal required Countdown m_breakCountdown;
    internal required Label m_dialogueText;
    internal required Image m_backdrop;

    [Inject]
    private readonly DrugDealerManager m_manager = null!;

    [Inject]
    private readonly DrugDealerHiringManager m_hiringManager = null!;

    [Inject]
    private readonly DrugDealerService m_service = null!;

    [Inject]
    private readonly DrugDealerPersistence m_persistence = null!;

    [Inject]
    private readonly DrugDealerHireView.Factory m_contractFactory = null!;

    [Inject]
    private readonly DrugDealerFetchItemsView.Factory m_offerFactory = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private readonly List<DrugDealerHireView> m_createdHireViews = [];
    private readonly List<DrugDealerFetchItemsView> m_createdDrugDealerFetchItemsViews = [];
    private DrugDealerHireView m_couponHireView = null!;
    private bool m_needCloseHireScreen = true;

    /// <summary>The free contract, then the timed ones.</summary>
    public IReadOnlyList<DrugDealerHireView> CreatedHireViews => m_createdHireViews;
    public IReadOnlyList<DrugDealerFetchItemsView> FetchItemsViews => m_createdDrugDealerFetchItemsViews;

    private DrugDealerHireScreen HireScreen => m_screenManager.GetScreen<DrugDealerHireScreen>();

    public void OnHire()
    {
        HireScreen.RefreshTimer();
        NewSearch();
    }

    /// <summary>Only a lesson gives a contract away.</summary>
    public void SetSingleContractView(bool isOffered) => m_createdHireViews[0].Node.SetActive(isOffered);

    protected override void OnInit()
    {
        CreateHireViews();
        m_newSearchButton.Clicked += NewSearch;
        m_breakCountdown.Finished += OnBreakEnded;
    }

    protected override void OnBeforeShow()
    {
        var isLesson = m_tutorialManager.IsTutorialActive();
        SetSingleContractView(isLesson);
        if (isLesson)
            m_couponHireView.Node.SetActive(false);
        else
            m_couponHireView.CheckCouponAvailability();
        RefreshPage();
    }

    protected override void OnUpdate() => m_newSearchButton.AllowIf(m_service.CanHire(), "greyed.no_contract");

    protected override void OnBeforeHide()
    {
        m_screenManager.GetScreen<DrugDealerScreen>().RefreshWantHelpPaper();
        if (m_needCloseHireScreen)
            HireScreen.Hide();
        m_needCloseHireScreen = true;
    }

    private void CreateHireViews()
    {
        m_createdHireViews.Add(m_contractFactory.Create(m_contractContainer));
        m_createdHireViews[0].SetSingleContract();
        m_couponHireView = m_contractFactory.Create(m_contractContainer);
        m_couponHireView.ConfigureToHireByCoupon();
        foreach (var (index, row) in m_manager.DrugDealerHiringData.Index())
        {
            m_createdHireViews.Add(m_contractFactory.Create(m_contractContainer));
            m_createdHireViews[^1].SetContract(row, index);
        }
    }

    private void RefreshPage()
    {
        if (!m_service.CheckHireBreakTime())
            SetPageToBreakMode();
        else if (m_persistence.CurrentDealerItem is { } item)
            SetPageToItemPage(item);
        else
            ShowPage(m_contractPage, "road", "hire_dealer_dialogue_message");
    }

    private void SetPageToBreakMode()
    {
        ShowPage(m_breakPage, "camp", "hire_break_dialogue_message");
        var length = TimeSpan.FromSeconds(m_manager.DrugDealerDefinitionData?.HiringBreakTime ?? 0);
        m_breakCountdown.Run(m_persistence.HiringBreakTime, length);
    }

    private void SetPageToItemPage(IItem item)
    {
        var offers = m_hiringManager.FetchItems(item);
        InstantiateItems(
            offers.Count,
            m_createdDrugDealerFetchItemsViews,
            () => m_offerFactory.Create(m_fetchItemsContainer)
        );
        foreach (var (card, offer) in FetchItemsViews.Zip(offers))
            card.SetFetchItem(offer);
        ShowPage(m_itemsPage, "bazaar", "product_found_dialogue_message");
    }

    private void ShowPage(Node page, string backdrop, string dialogue)
    {
        foreach (var each in (Node[])[m_contractPage, m_itemsPage, m_breakPage])
            each.SetActive(each == page);
        m_backdrop.Sprite = Art.Get(WagonKit.ART + backdrop);
        m_dialogueText.Text = m_i18N.Get(TEXTS + dialogue);
    }

    // The player goes on as if the paper had been tapped now.
    private void OnBreakEnded()
    {
        if (m_service.CanHire() && m_persistence.CurrentDealerItem is null)
            OnHire();
        else
            RefreshPage();
    }

    private void NewSearch()
    {
        m_needCloseHireScreen = false;
        Hide();
        if (!HireScreen.IsShown())
            HireScreen.Show();
    }
}
