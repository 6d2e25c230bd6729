using Solmira.Game.Battle.Grid.Navigation;
using Solmira.Game.Battle.Units;
using Solmira.Lab.Preview;

namespace Solmira.Lab.Gallery;

/// <summary>The units on the board: their bars, stars and status icons, a leap, a hit and an ultimate.</summary>
internal sealed class UnitPages : IGallerySection
{
    private static readonly FightPlan s_everyone = new(
        [
            new("glof", 3, 2),
            new("fenna", 1, 0),
            new("pemba", 0, 2),
            new("marlo", 3, 0),
            new("arcila", 0, 4),
            new("skulk", 2, 4),
            new("oru", 1, 3),
            new("solenne", 2, 1),
        ],
        [
            new("grunt", 4, 2),
            new("nutkin_mini", 4, 4),
            new("slinger", 7, 0),
            new("tusker", 5, 0),
            new("drummer", 7, 4),
            new("mender", 7, 2),
            new("hexer", 6, 1),
            new("bomber", 4, 1),
            new("boss_klak", 5, 3),
        ]
    );

    public IEnumerable<GalleryPage> Pages() =>
        [GalleryPage.Tour("battle/units", ShowUnits), GalleryPage.Scene("lab/preview", PreviewScene.Compose)];

    private static void ShowUnits(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.SetUpFight(s_everyone);
        foreach (var key in (string[])["glof", "fenna", "fenna"])
            game.Units.MergeUnit(game.Unit(key).BattleUnitData);
        game.Wait(2);
        shoot("ready");

        ShowStatuses(game);
        shoot("statuses");
        game.Units.AllUnits.ForEach(unit => unit.RestartUnit());

        game.Ready();
        game.Until(() => game.Resolve<BattleGridNavigationService>().GetLeapProgress(game.Unit("skulk")) > 0.4f);
        shoot("leap");

        game.Wait(2);
        game.Until(() => game.Units.AllUnits.Exists(unit => unit.BattleUnitView.MeshRenderer.OwnLook.Flash > 0));
        shoot("hit");

        game.Until(() => game.Resolve<BattleBehaviour>().IsUnityDoingVFXSpecialOrUltimateSkill, 30);
        game.Wait(0.6);
        shoot("ultimate");
    }

    private static void ShowStatuses(GameDriver game)
    {
        foreach (var (kind, unit) in Enum.GetValues<IconEffectType>()[..^1].Zip(game.Units.AllUnits))
            unit.Node.FindInChildren<EffectIconManager>()!.UpdateIcons(kind, 10);

        var guard = game.Unit("glof");
        guard.Node.FindInChildren<EffectIconManager>()!.UpdateIcons(IconEffectType.AttackBuff, 10);
        guard.SetShieldBar(100);
        game.Unit("solenne").SetInvulnerabilityBar(true);
        for (var mark = 0; mark < 4; mark++)
            game.Unit("grunt").BattleUnitView.ArcilaMarkViewController.ApplyMark();
        game.Wait(1);
        game.Unit("boss_klak").DecreaseCurrentStats(Stats.Health, 700);
        game.Wait(0.15);
    }
}
