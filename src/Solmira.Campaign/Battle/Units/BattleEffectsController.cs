using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Units.Hud;

namespace Solmira.Campaign.Battle.Units;

/// <summary>Times the lasting effects on one unit, and keeps its status icons in step with them.</summary>
internal sealed class BattleEffectsController : Component
{
    // Rounding must not squeeze one more tick in at the very end.
    private const double TOLERANCE = 0.001;

    internal required EffectIconManager m_effectIconManager;

    public OrderedDictionary<BaseBattleEffect, Routine> ActiveEffects { get; } = [];

    public void StartEffect(BaseBattleEffect battleEffect) =>
        ActiveEffects[battleEffect] = StartRoutine(Run(battleEffect));

    /// <summary>Undoes a running effect; nothing for one that is not running.</summary>
    public void FinishEffect(BaseBattleEffect battleEffect)
    {
        if (!ActiveEffects.Remove(battleEffect, out var routine))
            return;
        routine.Stop();
        battleEffect.RemoveEffect();
        TryRemoveEffectIcon(IconOf(battleEffect));
    }

    public void RemoveAllEffects()
    {
        m_effectIconManager.RemoveAllIconsAndRestartIconDictionary();
        while (ActiveEffects.Count > 0)
            FinishEffect(ActiveEffects.GetAt(0).Key);
    }

    /// <summary>The first running effect of exactly this class.</summary>
    public BaseBattleEffect? TryGetActiveEffect(Type effectType)
    {
        foreach (var (effect, _) in ActiveEffects)
            if (effect.GetType() == effectType)
                return effect;
        return null;
    }

    public IconEffectType TryShowEffectIcon(BaseBattleEffect battleEffect)
    {
        var kind = IconOf(battleEffect);
        if (kind != IconEffectType.None)
            m_effectIconManager.UpdateIcons(kind, battleEffect.Data.Duration);
        return kind;
    }

    public void TryRemoveEffectIcon(IconEffectType kind)
    {
        if (kind != IconEffectType.None)
            m_effectIconManager.RemoveIcon(kind);
    }

    private static IconEffectType IconOf(BaseBattleEffect effect) =>
        EffectIconManager.GetIconEffectType(effect.Data.Type, effect.Data.Duration, effect.Data.BaseValue);

    private IEnumerator<Wait> Run(BaseBattleEffect effect)
    {
        var data = effect.Data;
        yield return Wait.Seconds(data.Delay);
        TryShowEffectIcon(effect);

        var count = 0;
        do
        {
            effect.TryApplyEffect(++count);
            yield return Wait.Seconds(data.Tick >= 1 ? MathF.Min(data.Duration, data.Tick) : data.Duration);
        } while (Time.Now < effect.FinishTime - TOLERANCE);
        FinishEffect(effect);
    }
}
