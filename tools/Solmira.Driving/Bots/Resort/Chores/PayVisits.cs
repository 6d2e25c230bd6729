using Solmira.Resort.Economy.Features;
using Solmira.Resort.Guilds;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Calls on somebody once a day, and leaves a like: on a member of the guild or, without one, on Cappy's cousin.</summary>
internal sealed class PayVisits(GameDriver game) : IChore
{
    private DateTime m_lastDay;

    public bool TryDo()
    {
        if (m_lastDay == game.Now.Date || !game.Resolve<FeatureManager>().IsFeatureUnlocked(FeatureKeys.SOCIAL))
            return false;
        m_lastDay = game.Now.Date;
        if (game.Guilds.PlayerGuildId == "")
        {
            game.TapAndWait("Hud/Friends");
            game.ChangeCity(() => game.Tap("NpcCard/Visit"));
        }
        else
        {
            game.OpenGuildHouse();
            game.OpenGuildTab(GuildScreenTabType.GUILD_INFO);
            game.TapInHouse(game.MemberRows[0]);
            game.ChangeCity(() => game.Tap("Menu/Visit"));
        }
        game.Wait(2);
        game.LikeResort();
        game.GoHome();
        return true;
    }
}
