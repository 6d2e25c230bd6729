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
        Assert.Equal("Not sent. Tap to retry", Age(ada));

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

        var unfitting = ChatSystemMessage.GetSystemMessageDataJson(
            game.PlayerId,
            ["Odd"],
            "news",
            "screen.guild.chat.transfer"
        );
        game.Chat.SendMessage(new("{not json", GuildNews.USER_MESSAGE));
        game.Chat.SendMessage(new("""{"$type":"GuildPersistence","message":"Typed"}""", GuildNews.USER_MESSAGE));
        game.Chat.SendMessage(new(unfitting, GuildNews.SYSTEM_MESSAGE));
        Say(game, "Still here");
        Assert.Equal(["", "Typed", "Odd", "Still here"], game.ChatLines);
    }

    private static void Say(GameDriver game, params string[] lines)
    {
        Array.ForEach(lines, game.SayInChat);
        game.UntilConfirmed();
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
