using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Units;
using Solmira.Campaign.Battle.Units.Figure;
using Solmira.Campaign.Battle.Views;
using Solmira.Common.Core.Animation;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private static readonly string[] s_viewsOfTheCode =
    [
        "Default",
        "placeAlly",
        "placeEnemy",
        "merge",
        "death",
        BossFall.FALL_VFX_KEY,
        BossFall.LANDING_VFX_KEY,
        BattleUnitView.FRIGHT_VFX_KEY,
        "Crit",
        "Block",
    ];
    private static readonly string[] s_skillClips = [UnitClips.SPECIAL_SKILL, UnitClips.ULTIMATE_SKILL];
    private static readonly string[] s_numberedKinds =
    [
        "BasicAttack",
        "Damage",
        "DashDamage",
        "ConsumeMark",
        "Burn",
        "Poison",
        "CurrentHealthModifier",
    ];

    private void CheckViews()
    {
        var stars = Units.Where(unit => unit is PlayerBattleUnitData || unit.Key.Contains("boss"));
        string[] named =
        [
            .. s_viewsOfTheCode,
            .. m_effects.Select(effect => effect.Resource).Where(key => key != ""),
            .. m_spells.Select(spell => spell.Key + "spell"),
            .. FlourishesOf(stars),
        ];
        m_problems.AddRange(named.Except(VFXLibrary.Recipes.Keys).Select(key => $"view {key} is missing"));
        var falls = Units.Select(unit => $"{unit.PrefabKey}_{UnitClips.DIE}");
        RequireAllUsed("view", VFXLibrary.Recipes.Keys, [.. named, .. FlourishesOf(Units), .. falls]);
        m_effects.ForEach(CheckView);
    }

    private static IEnumerable<string> FlourishesOf(IEnumerable<BattleUnitData> units) =>
        units.SelectMany(unit => s_skillClips.Select(clip => $"{unit.PrefabKey}_{clip}"));

    private void CheckView(BattleEffectsData effect)
    {
        var name = $"{effect.Type} of {effect.Key}";
        var view = VFXLibrary.Recipes.GetValueOrDefault(effect.Resource);
        if (s_numberedKinds.Contains(effect.Type) || s_lineKinds.Contains(effect.Type))
            Require(view is { Number: not FloatTextFeedbackType.None }, $"{name} needs a view that shows a number");
        if (view is { IsLasting: true })
            Require(effect.Duration > 0, $"view {effect.Resource} lasts, so {name} needs a duration");
    }
}
