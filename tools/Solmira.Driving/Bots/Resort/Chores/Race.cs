using Solmira.Resort.Guilds.Regattas.Club;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Joins the guild's races at the sailing club, takes one easy task after another, and then the prize.</summary>
internal sealed class Race(GameDriver game) : IChore
{
    private bool IsRacing => game.Regatta is { JoinedCurrentRegatta: true, JoinedWithCurrentGuild: true };

    private bool WantsTask =>
        !game.RegattaRecord.HasTask && game.RegattaRecord.TasksCount < game.Regatta.PlayerTaskLimit;

    private bool HasNews => game.Regatta.HasRewards || game.Regatta.HasConsolationMessage;

    public bool TryDo()
    {
        if (!game.IsOpen(RegattaBuildingController.MODEL_KEY) || game.Guilds.PlayerGuildId == "")
            return false;
        var isRunning =
            game.Regatta.RegattaDTO is { IsDeleted: false } race
            && race.StartDate < game.Now
            && game.Now < race.Duration;
        if (!HasNews && !(isRunning && (!IsRacing || WantsTask)))
            return false;
        var hasNews = HasNews;
        game.TapBuilding(game.BuildingOf(RegattaBuildingController.MODEL_KEY));
        game.Wait(1);
        if (hasNews)
            game.Tap(game.Sees("RegattaRewardScreen/Claim") ? "RegattaRewardScreen/Claim" : "GenericScreen/Confirm");
        else if (!IsRacing)
            game.TapInHouse("Invitation/Join");
        else
        {
            game.Tap(
                game.FreeTasks.Where(card => !card.InCooldown).MinBy(card => card.Content.Task.Score)
                    ?? throw new DriverException("The others have taken every task.")
            );
            game.TapInHouse("Details/Start");
        }
        return true;
    }
}
