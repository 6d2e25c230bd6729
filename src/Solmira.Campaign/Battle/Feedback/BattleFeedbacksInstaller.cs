namespace Solmira.Campaign.Battle.Feedback;

/// <summary>Tooltips, hints and sounds.</summary>
internal sealed class BattleFeedbacksInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleTooltipService>();
        container.Bind<PlacementHints>();
        container.Bind<BattleSounds>();
    }
}
