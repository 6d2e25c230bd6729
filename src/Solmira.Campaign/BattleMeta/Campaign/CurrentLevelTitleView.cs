using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>Names the stage and the round that is being fought.</summary>
internal sealed class CurrentLevelTitleView : Component
{
    internal required Label m_text;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly BattleStageManager m_stageManager = null!;

    public static Node Template() =>
        Kit.Heading(out var text).Named("LevelTitle").With(new CurrentLevelTitleView { m_text = text });

    protected override void OnCreate()
    {
        Listen<OnRoundStartedSignal>(signal => UpdateView(signal.BattleInfo));
        Listen<OnStageEndedSignal>(CleanView);
        if (m_stageManager.RoundState is not null)
            UpdateView(m_stageManager.BattleInfo);
    }

    private void UpdateView(BattleInfo info) =>
        m_text.Text = $"{m_i18N.Get($"{info.StageLevel}.name")} - Round {info.RoundSettings.RoundIndex}";

    private void CleanView() => m_text.Text = "";
}
