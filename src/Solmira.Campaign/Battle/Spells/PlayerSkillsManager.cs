using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Views;

namespace Solmira.Campaign.Battle.Spells;

/// <summary>Knows which spells may be cast, casts them, and slows the game down around a cast.</summary>
internal sealed class PlayerSkillsManager(
    BattleEffectsManager effectsManager,
    BattleEffectsDataManager effectsData,
    BattleVFXService vfxService,
    SignalBus signalBus,
    TimeScaleService timeScaleService,
    IOstrelSettings settings
)
{
    public const string PLAYER_UI_SKILL_SLOW_MOTION_TIME = "player_skill_slow_motion_on_usage";

    private readonly Dictionary<PlayerSkillsData, bool> m_skillPermissionList = [];

    public void RegisterSkill(PlayerSkillsData data, bool isReady) => m_skillPermissionList.TryAdd(data, isReady);

    public void UnregisterSkill(PlayerSkillsData data) => m_skillPermissionList.Remove(data);

    /// <summary>Allows or forbids a registered spell.</summary>
    public void SetSkill(PlayerSkillsData data, bool state)
    {
        if (m_skillPermissionList.ContainsKey(data))
            m_skillPermissionList[data] = state;
    }

    /// <summary>The spell's first effect, which tells whom it is meant for.</summary>
    public BattleEffectsData? GetEffectData(PlayerSkillsData data) =>
        effectsData.HasSkill(data.Key) ? effectsData.GetEffects(data.Key)[0] : null;

    /// <summary>Casts the spell if it is allowed. Its effects land when its view says so, or else at once.</summary>
    public void ExecutePlayerSkill(PlayerSkillsData data, BattleGridNode node)
    {
        if (!m_skillPermissionList.GetValueOrDefault(data))
            return;

        // A view forgets its listeners when its playback ends, so this one hears only this cast.
        if (vfxService.ShowFeedback(data.Key + "spell", node, 0, false, 0, Stats.None) is { HasSignals: true } view)
            view.OnSignalFired += Apply;
        else
            Apply(SignalPurpose.ApplyEffect);
        signalBus.Fire(new OnExecutePlayerSkillSignal(data));
        SetSkill(data, false);

        void Apply(SignalPurpose purpose)
        {
            if (purpose == SignalPurpose.ApplyEffect)
                effectsManager.ExecuteSkill(data.Key, node, BattleEffectContext.PlayerSkill);
        }
    }

    /// <param name="skillKey">The name of the time scaler.</param>
    /// <param name="timeScaleKey">The setting that holds the slowed speed.</param>
    /// <param name="currentState">The game is slowed while a spell is aimed and just after it is cast.</param>
    public void ApplySkillSlowMotionEffect(string skillKey, string timeScaleKey, PlayerSkillUIItem.State currentState)
    {
        var isSlowed = currentState is PlayerSkillUIItem.State.PendingNode or PlayerSkillUIItem.State.NonInteractable;
        timeScaleService.SetTimeScaler(skillKey, isSlowed ? settings.Get("", timeScaleKey, 0.3) : 1);
    }

    /// <summary>Like <see cref="ApplySkillSlowMotionEffect"/>, and returns to full speed after a moment of real time.</summary>
    public IEnumerator<Wait> SlowMotionRoutine(
        string skillKey,
        string timeScaleKey,
        PlayerSkillUIItem.State currentState
    )
    {
        ApplySkillSlowMotionEffect(skillKey, timeScaleKey, currentState);
        yield return Wait.RealSeconds(settings.Get("", PLAYER_UI_SKILL_SLOW_MOTION_TIME, 1f));
        timeScaleService.SetTimeScaler(skillKey, 1);
    }
}
