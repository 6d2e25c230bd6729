using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.Battle.Spells;

/// <summary>The row of spell buttons: one for each unlocked spell, shown from the start of a fight until its round is over.</summary>
internal sealed class PlayerSkillUIController : Component
{
    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    [Inject]
    private readonly DeckService m_deckService = null!;

    [Inject]
    private readonly PlayerSkillsManager m_skillsManager = null!;

    [Inject]
    private readonly GenericFooterTextView m_footer = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly UnitViewFeedbackService m_unitFeedback = null!;

    internal required Node m_instantiateParent;

    private readonly List<(PlayerSkillUIItem Button, PlayerSkillsData Skill)> m_uiItems = [];

    public static Node Template() =>
        Kit.Screen(
                Kit.Row()
                    .Named("Spells")
                    .Gap(0)
                    .Anchored(Anchor.BottomRight, 18, 12)
                    .With(new HiddenDuringTalk())
                    .Hidden()
                    .Out(out var row)
            )
            .Named("Spell bar")
            .With(new PlayerSkillUIController { m_instantiateParent = row });

    public void UpdateSkills()
    {
        CleanSkills();
        SetupSkills();
    }

    public PlayerSkillUIItem? GetPlayerSkillView(string skillKey) =>
        m_uiItems.Find(item => item.Button.SkillData?.Key == skillKey).Button;

    public void SetViewActive() => m_instantiateParent.SetActive(true);

    public void SetViewInactive() => m_instantiateParent.SetActive(false);

    public void ResetSkills() => m_uiItems.ForEach(item => item.Button.Reset());

    protected override void OnCreate()
    {
        Listen<OnSetPlayerSkillStateSignal>(OnSetPlayerSkillState);
        Listen<OnRoundStateStartedSignal>(OnRoundStateStarted);
        Listen<OnRoundResultSignal>(OnRoundResult);
        Listen<OnFinishUsePlayerSkillSignal>(m_footer.Hide);
        m_deckService.onSpellListUpdated += UpdateSkills;
    }

    protected override void OnEnable() => UpdateSkills();

    protected override void OnDisable() => m_footer.Hide();

    protected override void OnDestroy() => m_deckService.onSpellListUpdated -= UpdateSkills;

    private void CleanSkills()
    {
        foreach (var (button, skill) in m_uiItems)
        {
            button.onSkillChangeState -= ResetAnimation;
            m_skillsManager.UnregisterSkill(skill);
            button.Node.Destroy();
        }
        m_uiItems.Clear();
    }

    private void SetupSkills()
    {
        foreach (var skill in m_deckService.AllUnlockedSkills.Select(entry => entry.data))
        {
            var button = m_instantiator.Instantiate<PlayerSkillUIItem>(
                PlayerSkillUIItem.Template(skill.Key),
                m_instantiateParent
            );
            button.Setup(skill, 1);
            m_uiItems.Add((button, skill));
            m_skillsManager.RegisterSkill(skill, false);
            button.onSkillChangeState += ResetAnimation;
        }
    }

    private void OnRoundStateStarted(OnRoundStateStartedSignal signal)
    {
        switch (signal.CurrentState)
        {
            // Whoever was dimmed by an aiming when they fell, or when the round ended, is back under the banner.
            case InitializeState:
                m_unitFeedback.ShowUnits();
                break;
            case PreparationState:
                AllowSkills(true);
                SetViewInactive();
                m_unitFeedback.ShowUnits();
                break;
            case BattleState:
                NewRound();
                SetViewActive();
                break;
            case ResultState:
                AllowSkills(false);
                break;
        }
    }

    private void NewRound()
    {
        foreach (var (button, skill) in m_uiItems)
        {
            button.Setup(skill, skill.InitialDelay);
            m_skillsManager.SetSkill(skill, skill.InitialDelay == 0);
        }
    }

    // Only now, as the next round or the finish screen begins, or the row would be seen to vanish before the fight does.
    private void OnRoundResult()
    {
        ResetSkills();
        SetViewInactive();
    }

    private void AllowSkills(bool areAllowed)
    {
        foreach (var (_, skill) in m_uiItems)
            m_skillsManager.SetSkill(skill, areAllowed);
        m_footer.Hide();
    }

    private void ResetAnimation() => m_uiItems.ForEach(item => item.Button.RestartScaleAnimation());

    private void OnSetPlayerSkillState(OnSetPlayerSkillStateSignal signal)
    {
        if (
            signal
            is not { State: PlayerSkillUIItem.State.PendingNode, PlayerSkillUIItem: { SkillData: { } skill } aiming }
        )
            return;
        foreach (var (button, _) in m_uiItems)
            button.OnAimingStarted(aiming);
        m_footer.Show(m_i18N.Get($"playerskill.guide.{skill.Key}"));
    }
}
