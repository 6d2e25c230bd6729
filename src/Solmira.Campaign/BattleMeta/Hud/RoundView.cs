using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>The line that names the stage and the round. It makes way while a hero is dragged.</summary>
internal sealed class RoundView : Component, IOnLoadComplete
{
    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly BattleStageManager m_stageManager = null!;

    internal required Label m_round;

    public static Node Template() =>
        Kit.Stack(
                Kit.Plate(Theme.Ink).Fill(),
                Kit.Plate(Theme.Paper.Light).Fill(4),
                Kit.Text(Theme.Heading with { Size = 27 }, out var round)
            )
            .Padded(26, 0)
            .Tall(40)
            .Named("RoundLine")
            .With(new RoundView { m_round = round });

    public void OnLoadComplete()
    {
        Listen<OnRoundStartedSignal>(OnRoundStarted);
        Listen<OnStartDragUnitSignal>(Hide);
        Listen<OnFinishDragUnitSignal>(Show);
    }

    private void OnRoundStarted(OnRoundStartedSignal signal)
    {
        var info = signal.BattleInfo;
        var name = m_i18N.Get($"{info.StageLevel}.name");
        var rounds = m_stageManager.CurrentStage.BattleRounds.Count;
        m_round.Text = $"{name} - <color=#579894>Round {info.RoundSettings.RoundIndex}</color>/{rounds}";
    }

    private void Hide() => Node.SetActive(false);

    private void Show() => Node.SetActive(true);
}
