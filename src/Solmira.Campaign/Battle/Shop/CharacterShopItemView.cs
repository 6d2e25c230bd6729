using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Shop;

/// <summary>A hero's card on the shelf: its price and stars while a round is prepared, its ultimate during the fight.</summary>
internal sealed partial class CharacterShopItemView : Component
{
    public const string HERO_SKIN = "Hero";

    private const float SELECTED_LIFT = 16;

    private static readonly Color s_outOfReachTint = Color.Hex(0x7D7399);

    internal required CardFace m_face;
    internal required Node m_body;
    internal required AddressableSpineView m_spineView;

    /// <summary>Takes the price's place on a hero with all stars.</summary>
    internal required Node m_maximum;
    internal required Node m_selectedToBuyHighlight;
    internal required UnitMergeView m_mergeView;
    internal required UltimateSkillBarView m_ultimateBar;
    internal required EasyTweenScaleComponent m_ultimateTween;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly BattleShopManager m_shop = null!;

    [Inject]
    private readonly BattleManaManager m_manaManager = null!;

    [Inject]
    private readonly BattleUnitManager m_unitManager = null!;

    [Inject]
    private readonly UnitSelectionManager m_selectionManager = null!;

    public required PlayerBattleUnitData BattleUnitData { get; init; }
    public required Button BuyButton { get; init; }

    /// <summary>Covers the whole card while the hero is on the board.</summary>
    public required Button UpgradeButton { get; init; }
    public required DraggableCharacterShopItem DraggableObject { get; init; }

    public void UpdateMergePanel()
    {
        m_mergeView.UpdateMergePanel(BattleUnitData);
        UpdateCostView();
    }

    public void SetSelectedToBuyHighlitedActive(bool isActive)
    {
        if (m_selectedToBuyHighlight.IsActiveSelf == isActive)
            return;
        m_selectedToBuyHighlight.SetActive(isActive);
        m_body.KillTweens();
        m_body.TweenAnchoredY(isActive ? SELECTED_LIFT : 0, 0.14f).Ease(Ease.OutBack).Unscaled();
    }

    public void TriggerUltimateTweens()
    {
        if (!m_ultimateTween.IsPlaying)
            m_ultimateTween.Animate();
    }

    /// <summary>The card of a hero who has fallen has no colours until they stand again.</summary>
    public void ShowFallen(bool isFallen)
    {
        foreach (var picture in (ReadOnlySpan<Image>)[m_face.Portrait, m_face.Rays, m_face.Frame])
            picture.OwnLook.Grey = isFallen ? 1 : 0;
        m_face.Portrait.Alpha = isFallen ? 0.45f : 1;
        m_face.Marks.Node.SetActive(!isFallen);
    }

    public void ResetTweens()
    {
        m_ultimateTween.StopAndKillTween();
        m_ultimateTween.Node.LocalScale = m_ultimateTween.Data.StartScale;
    }

    protected override void OnCreate()
    {
        BuyButton.Clicked += OnClickOnBuyButton;
        BuyButton.Refused += OnClickDuringFight;
        UpgradeButton.Clicked += OnClickMergeButton;
        Listen<OnRoundStateStartedSignal>(OnStartState);
        Listen<OnRoundStateEndedSignal>(OnFinishState);
        Listen<OnSelectedUnitChangeSignal>(signal =>
            SetSelectedToBuyHighlitedActive(signal.SelectedUnit.Data?.Key == BattleUnitData.Key)
        );
        Listen<OnFallenHeroStoodUpSignal>(signal =>
        {
            if (signal.Unit.BattleUnitData == BattleUnitData)
                ShowFallen(false);
        });
        Listen<OnBuyUnitSignal>(UpdateMergePanel);
        Listen<OnRoundPresentationClosedSignal>(UpdateMergePanel);
        Listen<OnMergeUnitSignal>(UpdateMergePanel);
        Listen<OnSellUnitSignal>(UpdateMergePanel);
        Listen<OnAddCharacterToBattleSignal>(UpdateMergePanel);
        Listen<OnRemoveCharacterFromBattleSignal>(UpdateMergePanel);
        Listen<OnUpdateManaSignal>(UpdateMergePanel);
        SetInfo();
    }

    private void OnClickOnBuyButton()
    {
        m_selectionManager.SelectCharacter(BattleUnitData);
        if (!m_manaManager.HasEnoughtMana(m_manaManager.GetUnitCost(BattleUnitData)))
            m_shop.ShowNotEnoughManaFloatText();
    }

    private void OnClickDuringFight()
    {
        if (m_shop.FindUnit(BattleUnitData) is null)
            m_shop.ShowCantBuyUnitFloatText();
    }

    private void OnClickMergeButton() => m_selectionManager.SelectCharacter(m_shop.FindUnit(BattleUnitData));

    private void SetInfo()
    {
        var name = BattleUnitData.PrefabKey;
        m_face.Show(m_assetService.GetCharacterImage(name), name, (Grade)BattleUnitData.Rarity);
        m_spineView.SetSpineSkeletonDataSkin(HERO_SKIN);
        m_spineView.SetAsset(m_assetService.GetCharacterSpinePath(BattleUnitData));
        UpdateMergePanel();
    }

    private void UpdateCostView()
    {
        var unit = m_shop.FindUnit(BattleUnitData);
        var price = m_manaManager.GetUnitCost(BattleUnitData);
        var isMaxed = unit is not null && m_unitManager.IsUnitOnMaxMergeLevel(BattleUnitData.Key, BattleUnitType.Ally);
        m_maximum.SetActive(isMaxed);
        m_face.Drop.Enabled = !isMaxed;
        m_face.Cost.Text = isMaxed ? "" : m_manaManager.FormatPrice(price);
        m_face.Marks.Value = unit?.CurrentMergeStatsData.MergeLevel ?? 0;

        var isLit = unit is not null || (m_shop.IsPreparing && m_manaManager.HasEnoughtMana(price));
        foreach (var picture in (ReadOnlySpan<Image>)[m_face.Portrait, m_face.Rays, m_face.Frame, m_face.Crown])
            picture.OwnLook.Tint = isLit ? Color.White : s_outOfReachTint;
    }

    private void OnStartState(OnRoundStateStartedSignal signal)
    {
        if (signal.CurrentState is InitializeState)
            OnStartInitializeState();
        else if (signal.CurrentState is PreparationState)
            OnStartPreparationState();
        else if (signal.CurrentState is BattleState)
            OnStartFightState();
        UpdateMergePanel();
    }

    private void OnFinishState(OnRoundStateEndedSignal signal)
    {
        if (signal.CurrentState is PreparationState)
            OnFinishPreparationState();
        else if (signal.CurrentState is BattleState)
            OnFinishFightState();
    }

    // Not before: the card would offer its price for a moment under what is left of the fight.
    private void OnStartInitializeState()
    {
        ShowFallen(false);
        ShowUltimateBar(false);
        ResetTweens();
    }

    private void OnStartPreparationState() => BuyButton.Interactable = true;

    private void OnFinishPreparationState() => BuyButton.Interactable = false;

    private void OnStartFightState()
    {
        ShowUltimateBar(true);
        m_ultimateBar.StartBar();
    }

    private void OnFinishFightState() => m_ultimateBar.StopBar();

    private void ShowUltimateBar(bool isShown)
    {
        m_ultimateBar.Node.SetActive(isShown);
        m_face.Price.SetActive(!isShown);
        m_face.Crown.Node.SetActive(!isShown); // Above the bar it would reach into the board.
    }
}
