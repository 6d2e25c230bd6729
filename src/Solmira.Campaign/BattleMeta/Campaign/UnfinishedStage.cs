using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Common.UI.Dialogs;

namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>A stage is saved only once it is won: its rounds are lost by quitting in a fight, or in place of a retry.</summary>
internal sealed class UnfinishedStage(BattleStageManager stageManager, ScreenManager screenManager) : IUnsavedPlay
{
    public string? QuitWarning =>
        stageManager.RoundState is not null || screenManager.GetLastScreen() is FinishBattleScreen { HasWon: false }
            ? "battle.quit_warning"
            : null;
}
