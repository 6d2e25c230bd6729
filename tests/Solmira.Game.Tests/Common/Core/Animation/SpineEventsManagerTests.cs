/*
 * Plays, stops and replays a particle effect through a SpineEventsManager from a running game's
 * container, to check that stopped copies are used again.
 */
using Solmira.Common.Core.Animation;
using Solmira.Common.Services;

namespace Solmira.Game.Tests.Common.Core.Animation;

public sealed class SpineEventsManagerTests
{
    [Fact]
    public void StoppedCopiesAreReusedAndLandWhereNewOnesWould()
    {
        using var game = new Runtime();
        game.Scenes.BuildProject(project => project.Install(new AssetModuleInstaller(), new ServiceInstaller()));
        // The template must be registered under this lower-case path for "dust" to be found;
        // "unknown" has none and adds no child.
        AssetCatalogue.Current.AddTemplate($"{AssetService.ROOT}particles/prefabs/dust.prefab", () => new Node("Dust"));
        var manager = game.Scenes.Active.Container.Create<SpineEventsManager>();
        var parent = new Node { LocalPosition = new(100, 0) };
        game.Scenes.Active.Add(parent);

        manager.PlayParticle("dust", new(1, 2), parent);
        manager.PlayParticle("dust", new(1, 2), parent);
        manager.PlayParticle("unknown", new(1, 2), parent);
        manager.StopParticle("Dust", parent);
        // Stopping ignores case and switches off one copy, the first.
        Assert.Equal([false, true], parent.Children.Select(copy => copy.IsActive));

        manager.PlayParticle("dust", new(1, 2), parent);
        Assert.Equal(2, parent.Children.Count);
        // The parent stands at (100, 0), yet both copies are at (1, 2): its offset is not added.
        Assert.All(parent.Children, copy => Assert.Equal((true, new Vector2(1, 2)), (copy.IsActive, copy.Position)));
    }
}
