using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>A stage is saved only once it is won: its rounds are lost by quitting in place of a retry.</summary>
internal sealed class UnfinishedStage(BattleStageManager stageManager, ScreenManager screenManager) : IUnsavedPlay
{
    // A tip or a question may lie over it.
    private FinishBattleScreen? Finish => screenManager.ScreensStack.OfType<FinishBattleScreen>().FirstOrDefault();

    public bool HasPause => stageManager.RoundState is not null && Finish is null;

    public string? QuitWarning => Finish is { HasWon: false } ? "battle.quit_warning" : null;
}
