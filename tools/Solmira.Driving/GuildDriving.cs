using System.Diagnostics;
using Corvane.SDK;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Guilds;
using Solmira.Resort.Guilds.Chat;
using Solmira.Resort.Guilds.Screens;
using Solmira.Resort.Guilds.Screens.Info;
using Solmira.Resort.Guilds.Screens.Talk;

namespace Solmira.Driving;

/// <summary>Goes in and out of the guild house.</summary>
internal static class GuildDriving
{
    private const int GUILD_LEVEL = 9;
    private const double SETTLE_SECONDS = 0.5;

    private static readonly TimeSpan s_longestDelivery = TimeSpan.FromMinutes(1);

    extension(GameDriver game)
    {
        public IGuildManager Guilds => game.Resolve<IGuildManager>();
        public IChatManager Chat => game.Resolve<IChatManager>();
        public GuildScreen GuildHouse => game.Resolve<ScreenManager>().GetScreen<GuildScreen>();

        /// <summary>The rows of the chat that are on show, from the top down.</summary>
        public List<GuildMessageView> ChatRows => game.GuildHouse.Node.FindAll<GuildMessageView>();
        public string[] ChatLines => [.. game.ChatRows.Select(row => row.Current.m_messageText.PlainText)];
        public List<GuildMemberView> MemberRows => game.GuildHouse.Node.FindAll<GuildMemberView>();

        /// <summary>Takes a name, rises to the level that opens guilds, and lets the backend know.</summary>
        public void ReachGuilds(string nickname)
        {
            CorvaneSDK.Player.UpdateNickname(nickname, null, null);
            game.Levels.DebugPlayerLevelUp(GUILD_LEVEL);
            game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.GUILD);
            game.Wait(SETTLE_SECONDS);
            game.Resolve<ScreenManager>().CloseAllScreens();
            game.Wait(SETTLE_SECONDS);
            game.Saver.ExecuteServerSaveLogic(nameof(GuildDriving), null);
            game.Until(() => game.IsSynced);
        }

        public void OpenGuildHouse() => game.TapInHouse("Hud/Guild");

        public void CloseGuildHouse() => game.TapInHouse("GuildScreen/Close");

        public void OpenGuildTab(GuildScreenTabType tab) => game.TapInHouse(game.GuildHouse.GetTabButtonByType(tab));

        /// <summary>Taps, and waits for what that opens or asks of the backend.</summary>
        public void TapInHouse(Target target) => game.TapAndWait(target, SETTLE_SECONDS);

        /// <summary>Replaces what a field holds.</summary>
        public void FillIn(Target field, string text)
        {
            game.Tap(field);
            game.Key(Key.A, KeyModifiers.Control);
            game.Key(Key.Backspace);
            game.Type(text);
        }

        /// <summary>From the Create tab; the guild is open to all.</summary>
        public void FoundGuild(string name, string description = "")
        {
            game.FillIn("Charter/Name", name);
            game.FillIn("Charter/Description", description);
            game.Tap("Policy/arrow-right");
            game.TapInHouse("Found");
        }

        public void SearchGuilds(string filter)
        {
            game.OpenGuildTab(GuildScreenTabType.SEARCH);
            game.FillIn("Filter", filter);
            game.TapInHouse("Find");
        }

        public void LookAtGuild(string name)
        {
            game.SearchGuilds(name);
            game.TapInHouse("Result");
        }

        /// <summary>Joins, or asks to. A member of another guild is then asked whether to leave it.</summary>
        public void JoinGuild(string name)
        {
            game.LookAtGuild(name);
            game.TapInHouse("Details/Join");
        }

        /// <summary>Joins the first public guild of that name, without a call at the guild house.</summary>
        public void JoinGuildFromAfar(string name) =>
            game.Guilds.GetGuildsHub(
                found => game.Guilds.GetGuild(found[0].Id, guild => game.Guilds.JoinGuild(null, null, guild), null),
                onError: null,
                name,
                levelFilter: 0,
                capacityFilter: 30,
                skip: 0,
                take: 1
            );

        public void LeaveGuild()
        {
            game.OpenGuildTab(GuildScreenTabType.GUILD_INFO);
            game.TapInHouse("Details/Leave");
            game.TapInHouse("Confirm");
        }

        /// <summary>From the Chat tab. The line is on its way when this returns.</summary>
        public void SayInChat(string text)
        {
            game.Tap("Write");
            game.Type(text);
            game.Key(Key.Enter);
        }

        /// <summary>What the hub delivers is no answer to a request, so game time does not wait for it by itself.</summary>
        public void UntilDelivered(Func<bool> hasArrived)
        {
            for (var waited = Stopwatch.StartNew(); !hasArrived(); game.Step())
            {
                if (waited.Elapsed > s_longestDelivery)
                    throw new DriverException($"The chat has not delivered it.\n{game.See()}");
                Thread.Sleep(20);
            }
        }

        /// <summary>Waits until the hub has delivered back all that this game has said.</summary>
        public void UntilConfirmed() =>
            game.UntilDelivered(() => game.Chat.ChatMessagePersistence.All(line => line.IsConfirm));
    }
}
