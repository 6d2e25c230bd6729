using Solmira.Campaign.Battle.Grid.Navigation;
using Solmira.Common.UI.Placing;

namespace Solmira.Campaign.Battle.Grid;

/// <summary>Binds the board of <see cref="BattleGridService.Template"/> and what works on it.</summary>
internal sealed class BattleGridMonoInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.BindComponent<BattleGridService>().As<IPlayingField>();
        container.BindComponent<BattleGridNavigationService>();
    }
}
