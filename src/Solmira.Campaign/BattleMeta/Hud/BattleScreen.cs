using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>
/// The fight's whole interface, which the stage manager shows for the length of a stage. It begins switched on, under
/// the loading cover, because its views subscribe when they start.
/// </summary>
internal sealed class BattleScreen : Component
{
    [Inject]
    private readonly BattleStageManager m_stageManager = null!;

    /// <param name="parts">What other features show in a fight, the last in front. The banner covers them all.</param>
    public static Node Template(params ReadOnlySpan<Node> parts) =>
        Kit.Screen([
                BattleHeader.Template(out var track),
                .. parts,
                BattleReadyView.Template().Anchored(Anchor.BottomRight, 22, 18),
                RoundPresentationView.Template(track),
            ])
            .Named(BattleStageManager.BATTLE_SCREEN)
            .With(new SafeAreaHelper(), new BattleScreen());

    protected override void OnCreate() =>
        Listen<OnEndLoadingSignal>(() => Node.SetActive(m_stageManager.RoundState is not null));
}

/// <summary>The views of <see cref="BattleScreen"/> that others reach, and the pause menu.</summary>
internal sealed class BattleHUDInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.BindComponent<BattleReadyView>();
        container.BindComponent<RoundPresentationView>();
        container.BindScreen<PauseMenuViewController>(PauseMenuViewController.Template);
    }
}
