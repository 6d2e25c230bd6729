using Solmira.Campaign.Battle.Effects;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>The board's hazards, and spells from loading to aiming.</summary>
internal sealed class BoardPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [GalleryPage.Tour("battle/hazards", ShowHazards), GalleryPage.Tour("battle/spells", ShowSpells)];

    private static void ShowHazards(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.SetUpFight(
            new([new("glof", 2, 2), new("marlo", 2, 4), new("fenna", 0, 2)], [new("grunt", 6, 2), new("grunt", 6, 4)])
            {
                Modifiers =
                [
                    new("Rock", 4, 0),
                    new("Rock", 3, 1),
                    new("Rock", 3, 3),
                    new("Bomb", 3, 2),
                    new("BurningGround", 4, 4),
                    new("BurningGround", 2, 4),
                    new("EnergyBoost", 3, 4),
                    new("TeleportOrigin_A", 1, 0),
                    new("TeleportDestination_A", 7, 1),
                    new("TeleportOrigin_B", 0, 4),
                    new("TeleportDestination_B", 5, 0),
                ],
            }
        );
        game.AddModifiers(new("TeleportOrigin_C", 2, 2), new("TeleportDestination_C", 7, 3));
        game.Wait(1);
        shoot("placed");
        game.Drag("Cell 0,2", "Cell 1,0");
        game.Wait(0.25);
        shoot("teleported");

        var teleport = new Piece[] { new("TeleportOrigin_A", 1, 0), new("TeleportDestination_A", 7, 1) };
        game.SetUpFight(new([new("fenna", 1, 0)], [new("grunt", 6, 2)]) { Rounds = 2, Modifiers = teleport });
        game.Ready();
        game.Units.Enemies.ForEach(enemy => enemy.Fell());
        game.FinishRound();
        game.UntilPreparation();
        game.Wait(0.5);
        shoot("underfoot");
        game.Ready();
        game.Wait(1.55);
        shoot("blast");
    }

    private static void ShowSpells(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.UnlockSpells("fireball", "heal", "bolt", "shield", "frost", "quake");
        game.SetUpFight(
            new(
                [new("glof", 2, 2), new("fenna", 0, 1), new("pemba", 0, 3), new("arcila", 0, 4), new("oru", 1, 0)],
                [new("grunt", 6, 1), new("grunt", 6, 3), new("slinger", 7, 2)]
            )
            {
                EnemyHealth = 8,
            }
        );
        game.Ready();
        game.Wait(4.3);
        shoot("loading");
        game.Tap("Spell heal");
        game.Wait(0.3);
        shoot("tapped");
        game.Tap("Spell heal");
        game.Press("Spell fireball");
        game.MoveTo("Cell 4,2");
        shoot("dragged");
        game.Release();
        game.Resolve<BattleEffectsManager>()
            .ExecuteSkill(
                "skulk_special_after",
                game.Unit("grunt"),
                game.Unit("fenna"),
                BattleEffectContext.SpecialAttack
            );
        game.Wait(0.7);
        shoot("impact");
        game.Tap("Spell heal");
        game.Tap(game.Grid.GetNodeByUnit(game.Unit("fenna"))!);
        game.Wait(1.3);
        shoot("healed");
    }
}
