using Corvane.SDK;
using Solmira.Resort.Guilds;
using Solmira.Resort.Guilds.Chat;
using Solmira.Resort.Guilds.Screens.Talk;

namespace Solmira.Game.Tests.Resort.Guilds;

public sealed class ChatJourneys : IDisposable
{
    private readonly GuildWorld m_world = new();

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void LinesArriveAsTypedAndThoseThatCameUnseenStandBelowTheMarker()
    {
        const string MARKUP = "<color=#f00>Ahoy</color> {0}";
        var (ada, bert) = m_world.Seagulls();
        ada.Tap("Write");
        ada.Type("Never mind");
        ada.Key(Key.Escape);
        ada.SayInChat(MARKUP);
        ada.UntilConfirmed();
        bert.UntilDelivered(() => bert.ChatLines[^1] == MARKUP);
        Assert.Equal(["Bert joined the guild", MARKUP], ada.ChatLines);
        Assert.Equal("now", Age(ada));

        bert.CloseGuildHouse();
        Say(ada, "One", "Two");
        bert.UntilDelivered(() => bert.Chat.Messages.Count == 5);
        Assert.Equal(["One", "Two"], ReadUnseen(bert));

        bert.Quit();
        Say(ada, "Three", "Four");
        bert.RestartInResort();
        bert.Wait(1);
        Assert.Equal(["Three", "Four"], ReadUnseen(bert));
        Assert.Equal(7, bert.Chat.Messages.Count);
    }

    [Fact]
    public void ALineSentWithTheServerAwayIsRetriedByHandAndArrivesOnce()
    {
        var (ada, bert) = m_world.Seagulls();
        ada.ToleratesErrors = bert.ToleratesErrors = true;
        m_world.Server.Stop();
        ada.SayInChat("Hello?");
        Assert.Equal("Sending...", Age(ada));
        ada.Wait(16);
        Assert.Equal("Not sent. Click to retry", Age(ada));

        m_world.Server.Start();
        ada.Wait(6);
        bert.Wait(6);
        ada.DoubleClick("Hello?");
        ada.UntilConfirmed();
        bert.UntilDelivered(() => bert.ChatLines[^1] == "Hello?");
        ada.Tap("Hello?");
        Say(ada, "There");
        bert.UntilDelivered(() => bert.ChatLines[^1] == "There");

        Assert.All([ada, bert], game => Assert.Single(game.ChatLines, "Hello?"));
        Assert.Single(ada.Log, entry => entry.ToString().Contains("[Retry] success"));
    }

    [Fact]
    public void TheChatKeepsItsLastLinesAndBrokenOnesBlockNothing()
    {
        m_world.Server.Running.Options.RemoteSettings["message_limit"] = "4";
        var game = m_world.Player("Ada");
        game.FoundGuild("Seagulls");
        Say(game, "1", "2", "3", "4", "5");
        Assert.Equal(["2", "3", "4", "5"], game.ChatLines);

        game.ToleratesErrors = true;
        FennickPlayerPrefs.Set(GuildChatPersistence.KEY, """{"message":[{"id":"broken"}]}""");
        game.RestartInResort();
        game.OpenGuildHouse();
        Assert.Empty(game.ChatLines);

        game.Chat.SendMessage(new("{not json", GuildNews.USER_MESSAGE));
        game.Chat.SendMessage(new("""{"$type":"GuildPersistence","message":"Typed"}""", GuildNews.USER_MESSAGE));
        game.UntilConfirmed();
        Assert.Equal(["", "Typed"], game.ChatLines);
        foreach (var key in (string[])["screen.guild.chat.transfer", "{0,9999}"])
        {
            var unfitting = ChatSystemMessage.GetSystemMessageDataJson(game.PlayerId, ["Odd"], "news", key);
            game.Chat.SendMessage(new(unfitting, GuildNews.SYSTEM_MESSAGE));
        }
        Say(game, "Still here");
        Assert.Equal(["Typed", "Odd", "Odd", "Still here"], game.ChatLines);
    }

    [Fact]
    public void AnExpulsionThatWasNeverReadDoesNotUndoTheReturn()
    {
        var (ada, bert) = m_world.Seagulls();
        bert.CloseGuildHouse();
        ada.OpenGuildTab(GuildScreenTabType.GUILD_INFO);
        ada.TapInHouse("Expel");
        ada.TapInHouse("Confirm");
        bert.UntilDelivered(() => bert.Chat.Messages.Count == 3);
        ada.TapInHouse("Edit");
        ada.Tap("Policy/arrow-left");
        ada.TapInHouse("Save");

        bert.RestartInResort();
        bert.OpenGuildHouse();
        bert.JoinGuild("Seagulls");
        bert.Quit();
        ada.OpenGuildTab(GuildScreenTabType.GUILD_INFO);
        ada.TapInHouse("Accept");
        bert.RestartInResort();
        bert.OpenGuildHouse();

        Assert.Equal(ada.Guilds.PlayerGuildId, bert.Guilds.PlayerGuildId);
        Say(bert, "Back again");
        Assert.DoesNotContain("You left the guild", bert.ChatLines);
    }

    [Fact]
    public void AGuildJoinedOnAnotherDeviceDoesNotInheritTheOldOnesLines()
    {
        var game = m_world.Player("Ada");
        game.FoundGuild("Seagulls");
        Say(game, "Among ourselves");
        game.LookAtGuild("Driftwood");
        var (backend, next) = (CorvaneSDK.GuildsController, game.GuildHouse.InfoTab.GuildId);
        backend.LeaveGuild(_ => backend.JoinGuild(null, null, next), null, game.Guilds.PlayerGuildId, game.PlayerId);
        game.Wait(1);

        game.RestartInResort();
        game.OpenGuildHouse();

        Assert.Equal(next, game.Guilds.PlayerGuildId);
        Assert.Empty(game.ChatLines);
    }

    private static void Say(GameDriver game, params string[] lines)
    {
        foreach (var line in lines)
        {
            game.SayInChat(line);
            game.UntilConfirmed();
        }
    }

    private static string Age(GameDriver game) => ((GuildUserMessageView)game.ChatRows[^1].Current).m_dateText.Text;

    /// <summary>Follows the dots to the lines below the marker, and leaves again.</summary>
    private static string[] ReadUnseen(GameDriver game)
    {
        Assert.True(game.Resolve<HUDGuild>().NotificationState);
        Assert.True(game.GuildHouse.GetTabButtonByType(GuildScreenTabType.CHAT).NotificationState);
        game.OpenGuildHouse();
        var marker = game.GuildHouse.ChatTab.m_newMessage;
        Assert.True(game.Sees(marker));
        var unseen = game.ChatLines.TakeLast(game.ChatRows.Count(row => row.Node.SiblingIndex > marker.SiblingIndex));
        game.CloseGuildHouse();
        Assert.False(game.Resolve<HUDGuild>().NotificationState);
        return [.. unseen];
    }
}
