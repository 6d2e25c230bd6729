using Solmira.Resort.Friends.Account;

namespace Solmira.Driving.Monkeying;

// What the backend has a part in, and a player without a plan would hardly come to.
internal sealed partial class Monkey
{
    /// <summary>The club stands on land that takes days to reach, and its races take a guild and hours of work.</summary>
    private void CallAtClub()
    {
        if (game.BuildingOf(RegattaDriving.CLUB).IsLocked)
        {
            Note("inherit the sailing club");
            game.RestoreClub();
        }
        else if (game.Guilds.PlayerGuildId == "")
        {
            Note("join a guild");
            game.JoinGuildFromAfar("Driftwood");
        }
        else if (game.HasRegattaTask)
        {
            Note("finish a race's task");
            game.FinishRegattaTask();
        }
        CallAt(game.ViewOf(RegattaDriving.CLUB).RendererParent);
    }

    /// <summary>The backend must make up for all that was on the old device.</summary>
    private void ChangeDevice()
    {
        Note("go on with the same save on another device");
        m_watchdog.BeforeQuit(isSaving: true);
        game.RestartOnNewDevice();
        game.Tap("CloudSave");
        m_watchdog.Reached.Add(nameof(MigrationScreen));
        game.Tap("KeepSave");
        game.PlayOnUntil(() => game.IsInBattleMode);
        Pass(0);
    }
}
