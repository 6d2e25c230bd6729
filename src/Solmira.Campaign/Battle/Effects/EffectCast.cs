using Solmira.Campaign.Battle.Effects.Projectiles;
using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Views;
using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.Battle.Effects;

/// <summary>One record on its way to one unit: all that an effect is made from.</summary>
/// <param name="Attacker">Null for grid modifiers, the player's spells and the tutorial.</param>
internal readonly record struct EffectCast(
    BattleUnit? Attacker,
    BattleUnit Defender,
    BattleEffectsData Data,
    BattleEffectContext Context,
    EffectServices Services
);

/// <summary>What effects work with. It is injected once and shared, because every blow makes a new effect.</summary>
internal sealed class EffectServices
{
    [Inject]
    public readonly BattleEffectsManager Effects = null!;

    [Inject]
    public readonly BattleVFXService Views = null!;

    [Inject]
    public readonly ProjectilePool Projectiles = null!;

    [Inject]
    public readonly BattleGridService Grid = null!;

    [Inject]
    public readonly BattleGridNavigationService Navigation = null!;

    [Inject]
    public readonly BattleUnitManager Units = null!;

    [Inject]
    public readonly IRound Round = null!;

    [Inject]
    public readonly SpineService Spine = null!;

    [Inject]
    public readonly IOstrelSettings Settings = null!;
}
