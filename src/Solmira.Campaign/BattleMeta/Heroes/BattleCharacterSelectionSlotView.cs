using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Campaign;

namespace Solmira.Campaign.BattleMeta.Heroes;

/// <summary>
/// A card of the deck or of the hero list: a hero, an empty slot, a locked hero or a placeholder. A hero's card can open
/// a tooltip with two actions, which its screen sets.
/// </summary>
internal sealed partial class BattleCharacterSelectionSlotView : Component, IDismissible
{
    private const int FIRST_SILHOUETTE = 8;

    internal required CardFace m_face;
    internal required Node m_avaliableCard;
    internal required Image m_characterClass;
    internal required Label m_level;
    internal required Node m_characterUpgradeAvailableIcon;
    internal required Node m_inTeamMark;
    internal required Node m_lockedIcon;
    internal required Node m_plusIcon;
    internal required Label m_unlockLevel;
    internal required Node m_unlockPlate;
    internal required Node m_tooltip;
    internal required Button m_secondaryActionTooltip;

    [Inject]
    private readonly CharacterPersistence m_characterPersistence = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly BattleUnitUpgradeManager m_upgradeManager = null!;

    [Inject]
    private readonly StageManager m_stageManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    public required Button TooltipToggleButton { get; init; }
    public required Button PrimaryActionTooltip { get; init; }

    /// <summary>Null unless the card shows an unlocked hero.</summary>
    public CharacterDeckInfo? CurrentData { get; private set; }
    public bool IsLocked { get; private set; }

    bool IDismissible.CanBeDismissed => m_tooltip.IsActive;

    /// <param name="callback">Runs before the tooltip opens, for the screen to close those of its other cards.</param>
    public void Setup(CharacterDeckInfo info, bool hasTooltip, Action? callback)
    {
        SetLook($"Hero {info.data.Key}", info);
        SetCharacterCardInformations(info);
        if (hasTooltip)
            TooltipToggleButton.Clicked += () =>
            {
                callback?.Invoke();
                m_tooltip.SetActive(!m_tooltip.IsActiveSelf);
                m_screenManager.NoteDismissible(this);
            };
    }

    /// <summary>The empty slot.</summary>
    /// <param name="invites">Whether there is a hero to put there.</param>
    public void Setup(bool invites)
    {
        SetLook("Empty slot");
        m_face.Show(null, m_i18N.Get(invites ? "card.empty" : "card.free"), Grade.Common);
        m_plusIcon.SetActive(invites);
    }

    public void Lock(CharacterDeckInfo info)
    {
        SetLook($"Locked {info.data.Key}");
        IsLocked = true;
        SetCharacterSprite(info);
        m_face.Portrait.Color = Theme.Night.Light;
        m_lockedIcon.SetActive(true);
        SetupUnlockLevel(info);
    }

    /// <summary>The placeholder for a hero that is still to come. It names a stage only if the campaign has that many.</summary>
    public void SetupUnlockLevelWithouCharacter(int position)
    {
        SetLook("Placeholder");
        m_face.Show(GetNonImplementedCharacterSilhouettes(position), "???", Grade.Common);
        var stage = Math.Max(1, 4 * position - 4);
        SetUnlockText($"{stage}");
        m_unlockPlate.SetActive(stage <= m_stageManager.GetStages().Count);
        OverrideMainButtonFunction(m_face.Portrait.Node.Hop);
    }

    public void Reset()
    {
        TooltipToggleButton.RemoveAllListeners();
        PrimaryActionTooltip.RemoveAllListeners();
        m_secondaryActionTooltip.RemoveAllListeners();
    }

    public void OverrideMainButtonFunction(Action action) => Assign(TooltipToggleButton, action);

    public void SetPrimaryAction(Action action, string localizationKey) =>
        Assign(PrimaryActionTooltip, action).Saying(m_i18N.Get(localizationKey));

    public void SetSecondaryAction(Action action, string localizationKey) =>
        Assign(m_secondaryActionTooltip, action).Saying(m_i18N.Get(localizationKey));

    /// <summary>Nothing calls this yet.</summary>
    public void ToggleActivePrimaryButton(bool isShown) => PrimaryActionTooltip.Node.SetActive(isShown);

    public void ToggleActiveSecondaryButton(bool isShown) => m_secondaryActionTooltip.Node.SetActive(isShown);

    public CharacterDeckInfo? RetriveData() => CurrentData;

    public void MarkAsInTeam(bool isInTeam) => m_inTeamMark.SetActive(isInTeam);

    public void DisableTooltip() => m_tooltip.SetActive(false);

    void IDismissible.Dismiss() => DisableTooltip();

    // A click beside the card closes its tooltip. What a lesson has locked is never under the pointer.
    protected override void OnUpdate()
    {
        if (m_tooltip.IsActiveSelf && Pointer.WentDown && Pointer.Over?.IsWithin(Node) == false)
            DisableTooltip();
    }

    private static string GetStageNumber(string stageKey) => stageKey.Split('_')[^1];

    private Node Assign(Button button, Action action)
    {
        button.RemoveAllListeners();
        button.Clicked += action;
        button.Clicked += DisableTooltip;
        return button.Node;
    }

    /// <summary>Takes off all that belongs to another look.</summary>
    private void SetLook(string name, CharacterDeckInfo? hero = null)
    {
        (TooltipToggleButton.Node.Name, CurrentData, IsLocked) = (name, hero, false);
        m_avaliableCard.SetActive(hero is not null);
        m_characterUpgradeAvailableIcon.SetActive(hero is not null && m_upgradeManager.CanUnitLevelUp(hero.data.Key));
        m_face.ShowCost(hero?.data.ManaCost.FirstOrDefault());
        m_face.Marks.Value = hero?.data.Rarity ?? 0;
        m_face.Frame.Color = m_face.Rays.Color = hero is null ? s_dimmed : Color.White;
        m_face.Portrait.Color = Color.White;
        m_plusIcon.SetActive(false);
        MarkAsInTeam(false);
        m_lockedIcon.SetActive(false);
        m_unlockPlate.SetActive(false);
        if (hero is null)
            Reset();
        DisableTooltip();
    }

    private void SetCharacterCardInformations(CharacterDeckInfo info)
    {
        SetCharacterSprite(info);
        m_characterClass.Sprite = info.classIcon;
        m_level.Text = $"LV.<size=60>{m_characterPersistence.GetCharacterLevel(info.data.Key)}</size>";
    }

    private void SetCharacterSprite(CharacterDeckInfo info) =>
        m_face.Show(info.menuSprite, m_i18N.GetCharacterName(info.data), CampaignKit.GradeOf(info.data.Rarity));

    private Sprite? GetNonImplementedCharacterSilhouettes(int position) =>
        position < FIRST_SILHOUETTE ? null : m_assetService.GetNonImplementedCharacterSilhouetteImage(position + 1);

    private void SetupUnlockLevel(CharacterDeckInfo info)
    {
        var stageKey = m_stageManager
            .GetStages()
            .SelectMany(stage => stage.StageData.Rewards.OfType<CharacterReward>())
            .Where(reward => reward.CharacterKey == info.data.Key)
            .Select(m_stageManager.GetStageKeyByReward)
            .LastOrDefault(key => key is not null);
        if (stageKey is null)
            return;
        SetUnlockText(GetStageNumber(stageKey));
        OverrideMainButtonFunction(m_unlockPlate.Hop);
    }

    private void SetUnlockText(string stageNumber)
    {
        m_unlockPlate.SetActive(true);
        m_unlockLevel.Text = $"{m_i18N.Get("unlock.card_text")} <color=#EAD463>{stageNumber}";
    }
}
