using Solmira.Common.Modes;
using Solmira.Resort.Hud.Battle;

namespace Solmira.Resort.Hud;

/// <summary>The city's HUD and the small screens that it opens.</summary>
internal sealed class HUDsInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<AutoChessPersistence>();
        container.BindScreen<AutoChessScreen>(AutoChessScreen.Template);

        var hud = Kit.Screen(AutoChessOpenButton.Template(out var battle).Anchored(Anchor.BottomLeft, Theme.MARGIN, 16))
            .With(new SafeAreaHelper(), new ChangeSceneManager { m_autoChessOpenButton = battle });
        container.Resolve<Scene>().Add(Kit.Canvas(SortingLayers.HUD, 0, hud).Named("Hud"));
    }
}
