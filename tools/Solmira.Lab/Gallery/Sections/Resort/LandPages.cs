namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Locked land, its screen, and its opening.</summary>
internal sealed class LandPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            ResortPage.Tour(
                "land",
                (game, shoot) =>
                {
                    game.LookAtLand(2);
                    Shoot(0.5, "locked");
                    Visit(2, "needs-level");
                    Visit(4, "needs-rank");

                    game.ReachLevelsFor(2);
                    game.EmptyStorage();
                    Visit(2, "needs-coins");
                    game.GiveCostsOf(2);
                    game.LookAtLand(2);
                    Shoot(0.5, "affordable");
                    game.Tap("UnlockNeighborhoodWorldButton");
                    Shoot(1, "ready");
                    game.Tap("UnlockButton");
                    Shoot(0.5, "opening");
                    Shoot(1.3, "open");

                    void Visit(int id, string name)
                    {
                        game.Tap(game.LookAtLand(id));
                        Shoot(1, name);
                        game.Key(Key.Escape);
                        game.Wait(0.5);
                    }

                    void Shoot(double after, string name)
                    {
                        game.Wait(after);
                        shoot(name);
                    }
                }
            ),
            ResortPage.Tour(
                "new-land",
                (game, shoot) =>
                {
                    game.GiveCostsOf(3);
                    game.Ranks.DebugSetResortLevel(2);
                    game.Ranks.AddXpToLevelUp();
                    game.Until("Copper III");
                    game.Key(Key.Escape);
                    game.Until(() => game.IsInConversation);
                    game.Wait(2);
                    shoot("hint");
                }
            ),
            ResortPage.Tour(
                "balloons",
                (game, shoot) =>
                {
                    var attraction = game.RaiseAttraction("pool");
                    shoot("attraction");
                    game.Give(attraction.CurrentUpgradeRequirements!);
                    game.Wait(1);
                    shoot("attraction-ready");
                    game.RestoreObservatory();
                    game.Give("blueprint_1", 1);
                    game.Give(game.BuildingOf("shed").CurrentUpgradeRequirements!);
                    game.Wheel(game.LookAt(game.ViewOf("storage_placebo").Node.Position), -3);
                    game.Wait(3);
                    shoot("storage");
                    game.LookAt(game.ViewOf("technology_center").Node.Position);
                    shoot("observatory");
                }
            ),
        ];
}
