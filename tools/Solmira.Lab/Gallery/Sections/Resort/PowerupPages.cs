using Solmira.Resort.Buildings.Powerups;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The observatory, from its balloon to a building with every step.</summary>
internal sealed class PowerupPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            ResortPage.Tour(
                "observatory",
                (game, shoot) =>
                {
                    game.RestoreObservatory("tea_house", "orchard");
                    game.GrantAllPowerups("orchard");
                    game.GrantPowerups("tea_house", PowerupType.DecreaseTime, 2);
                    game.Give("blueprint_1", 4);
                    game.LookAtBuilding("technology_center");
                    shoot("balloon");
                    game.OpenObservatory();
                    shoot("open");
                    game.Give("upgrade_building_coupom", 2);
                    Tap("Cabinet/tea_house");
                    Tap("GainSoftCurrency", "chosen");
                    game.MoveTo("IncreaseShelves");
                    game.Wait(0.4);
                    shoot("gate");
                    Tap("Upgrade", "bought");
                    Tap("Cabinet/orchard", "maximum");
                    Tap("HowTo");
                    game.Wait(1);
                    shoot("help");
                    game.Key(Key.Escape);
                    game.Wait(1);
                    game.Key(Key.Escape);
                    game.Wait(1);
                    game.Powerups.BuildingPowerups.Clear();
                    game.Powerups.BuildingTypePowerups.Clear();
                    game.OpenObservatory();
                    shoot("empty");

                    void Tap(string target, string? name = null)
                    {
                        game.Tap(target);
                        game.Wait(0.4);
                        if (name is not null)
                            shoot(name);
                    }
                }
            ),
        ];
}
