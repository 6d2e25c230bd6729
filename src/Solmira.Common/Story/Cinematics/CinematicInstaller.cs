/*
 * Binds the particle manager and the loading adapter, and registers a template for each screenplay
 * and each particle effect.
 */
using Solmira.Common.Core.Animation;

namespace Solmira.Common.Story.Cinematics;

/// <summary>What a scene needs to play cinematics, and to note that the intro has been seen.</summary>
internal sealed class CinematicInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<SpineEventsManager>();
        container.Bind<CinematicAdapterForLoading>();

        var catalogue = AssetCatalogue.Current;
        // The folder is listed now, but a screenplay is read and parsed each time its template is
        // called. Each lambda captures its own key.
        foreach (var key in Screenplay.Keys)
            catalogue.AddTemplate(
                AssetService.ROOT + StoryAssets.CinematicPath(key),
                () => ActScreenCinematic.Template(Screenplay.Read(key))
            );
        foreach (var key in CinematicParticles.Keys)
            catalogue.AddTemplate(
                $"{AssetService.ROOT}Particles/Prefabs/{key}.prefab",
                () => CinematicParticles.Template(key)
            );
    }
}
