using Corvane.SDK;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Friends;
using Solmira.Resort.Guilds;
using Solmira.Resort.Guilds.Screens.Create;
using Solmira.Resort.Guilds.Screens.Info;
using Solmira.Resort.Hud;
using static Solmira.Resort.Guilds.GuildScreenTabType;

namespace Solmira.Game.Tests.Resort.Guilds;

public sealed class GuildJourneys : IDisposable
{
    private readonly GuildWorld m_world = new();

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void AGuildNeedsAProperNameAndIsPaidForOnce()
    {
        var game = m_world.Player("Ada");
        game.SetAmounts(("soft_currency", 150));
        Assert.Equal([CREATE, SEARCH], Tabs(game));

        foreach (var name in (string[])["Ab", "    ", "bastard"])
        {
            game.FoundGuild(name);
            Assert.Contains("Give the guild a proper name first", game.See().ToString());
            game.Wait(4);
        }
        game.FoundGuild("Seagulls");
        Assert.NotNull(game.Find<BuyMissingItemScreen>());
        game.Key(Key.Escape);
        game.Give("soft_currency", 350);
        game.Wait(1);
        game.DoubleClick("Found");
        game.Wait(1);

        Assert.Equal([GUILD_INFO, SEARCH, CHAT], Tabs(game));
        Assert.Equal((CHAT, 300, true), (CurrentTab(game), game.ResortCoins, game.Chat.FetchCompleted));
        var joined = game.Guilds.JoinDate;
        game.RestartInResort();
        game.OpenGuildHouse();
        Assert.Equal((CHAT, joined, true), (CurrentTab(game), game.Guilds.JoinDate, game.Guilds.PlayerIsLeader));
    }

    [Fact]
    public void AMemberIsFoundGreetedListedAndVisited()
    {
        var (ada, bert) = m_world.Seagulls();
        Assert.Equal(["You joined the guild", "Chips <b>first</b>"], bert.ChatLines);
        Assert.Equal(["Bert joined the guild"], ada.ChatLines);
        bert.SearchGuilds("albatross");
        Assert.True(bert.Sees("NothingFound"));
        bert.SearchGuilds("AGUL");
        Assert.True(bert.Sees("2 / 30"));

        ada.OpenGuildTab(GUILD_INFO);
        Assert.Equal([("You", "9", "Leader"), ("Bert", "9", "Member")], Rows(ada));
        Assert.NotNull(ada.MemberRows[1].Member.AvatarKey);
        ada.TapInHouse("You");
        Assert.False(ada.Sees("Menu/Visit"));
        ada.TapInHouse("Bert");
        var host = bert.PlayerId;
        ada.ChangeCity(() => ada.Tap("Menu/Visit"));

        Assert.Equal((host, "Seagulls"), (ada.Resolve<FriendModeManager>().FriendPlayerId, HostsGuild(ada)));
        Assert.False(ada.Chat.FetchCompleted);
        bert.OpenGuildTab(CHAT);
        bert.SayInChat("Wipe your feet");
        bert.UntilConfirmed();
        ada.ChangeCity(ada.Resolve<FriendModeManager>().LoadGameAsDefaultMode);
        ada.OpenGuildHouse();
        Assert.Equal(["Bert joined the guild", "Wipe your feet"], ada.ChatLines);
    }

    [Fact]
    public void TooLowALevelAndAFullGuildShowRedAndRefuse()
    {
        m_world.Server.Running.Options.RemoteSettings["members_max_quantity"] = "5";
        var game = m_world.Player("Ada");

        foreach (var (name, isAbove, refusal) in new[] { ("Salty", true, "too low"), ("Teapots", false, "is full") })
        {
            game.LookAtGuild(name);
            Assert.Equal(
                (isAbove, true, false),
                (
                    Info(game).m_requiredLevel.IsObstacle,
                    Info(game).m_membersQuantity.IsObstacle,
                    Info(game).m_joinButton.Interactable
                )
            );
            game.Tap(game.See().Find("Details/Join")!.Point);
            game.Wait(0.5);
            Assert.Contains(refusal, game.See().ToString());
        }
        Assert.Equal("", game.Guilds.PlayerGuildId);
    }

    [Fact]
    public void TheLeaderEditsTheCharterAndAnswersRequests()
    {
        var (ada, bert) = m_world.Seagulls();
        bert.OpenGuildTab(GUILD_INFO);
        Assert.False(bert.Sees("Edit"));
        Edit(
            ada,
            () =>
            {
                ada.FillIn("Charter/Name", "Terns");
                ada.FillIn("Charter/Description", "One good tern");
                Assert.False(ada.Find<CreateGuildTabContainer>().m_decreaseLevelButton.IsUsable);
                ada.Tap("Level/plus");
            }
        );
        bert.UntilDelivered(() => Particulars(bert) == ("Terns", "One good tern", "Lv 2", "Open"));
        ada.TapInHouse("Edit");
        ada.Key(Key.Escape);
        ada.Wait(1);
        Assert.True(ada.Sees("Edit") && !ada.Sees("Charter/Name"));
        Edit(ada, () => ada.Tap("Policy/arrow-left"));
        Assert.Equal(("Terns", "One good tern", "Lv 2", "By request"), Particulars(ada));

        bert.LeaveGuild();
        ada.UntilDelivered(() => ada.MemberRows.Count == 1);
        foreach (var answer in (string[])["Decline", "Accept"])
        {
            ada.CloseGuildHouse();
            bert.JoinGuild("Terns");
            Assert.Equal(("", false), (bert.Guilds.PlayerGuildId, Info(bert).m_joinButton.Interactable));
            ada.OpenGuildHouse();
            Assert.True(ada.GuildHouse.GetTabButtonByType(GUILD_INFO).NotificationState);
            ada.OpenGuildTab(GUILD_INFO);
            ada.TapInHouse(answer);
            Assert.Equal(answer == "Accept" ? 2 : 1, ada.MemberRows.Count);
        }
        bert.CloseGuildHouse();
        bert.OpenGuildHouse();
        Assert.Equal(["You joined the guild", "One good tern"], bert.ChatLines);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheLeadIsHandedOverAndTheFounderExpelled(bool isReadingChat)
    {
        var (ada, bert) = m_world.Seagulls();
        ada.LeaveGuild();
        Assert.NotEqual("", ada.Guilds.PlayerGuildId);
        ada.TapInHouse("Transfer");
        ada.TapInHouse("Confirm");
        Assert.Equal([("You", "9", "Member"), ("Bert", "9", "Leader")], Rows(ada));
        ada.OpenGuildTab(isReadingChat ? CHAT : GUILD_INFO);

        bert.UntilDelivered(() => bert.ChatLines[^1] == "Ada handed the lead to Bert");
        bert.Wait(0.5);
        bert.OpenGuildTab(GUILD_INFO);
        bert.TapInHouse("Expel");
        bert.TapInHouse("Confirm");
        ada.UntilDelivered(() => CurrentTab(ada) == CREATE);
        bert.OpenGuildTab(CHAT);
        bert.SayInChat("Peace at last");
        bert.UntilConfirmed();
        ada.Wait(1);
        Assert.Equal([CREATE, SEARCH], Tabs(ada));
        Assert.Empty(ada.Chat.Messages);

        bert.JoinGuild("Driftwood");
        bert.Tap("Confirm");
        bert.Until(() => bert.Guilds.PlayerGuildId == "");
        Assert.True(bert.GuildHouse.m_internalLoadingView.IsShown, "A second click would ask to join once more.");
        bert.Wait(1);
        bert.UntilConfirmed();
        bert.UntilDelivered(() => bert.ChatLines.Length == 4);
        Assert.Equal(
            ["You joined the guild", "Everybody washes up here sooner or later.", "Ahoy, Bert! Pull up a log."],
            bert.ChatLines.Take(3)
        );
        ada.SearchGuilds("Seagulls");
        Assert.True(ada.Sees("NothingFound"));
        ada.JoinGuild("Driftwood");
        bert.UntilDelivered(() => bert.ChatLines.Contains("Ada joined the guild"));
    }

    [Fact]
    public void AFounderWhoHandedOverOnAnotherDeviceIsAMemberHereToo()
    {
        var (ada, bert) = m_world.Seagulls();
        var (heir, guild, isHandedOver) = (bert.PlayerId, ada.Guilds.PlayerGuildId, false);
        CorvaneSDK.GuildsController.TransferGuild(guild, heir, _ => isHandedOver = true, null);
        ada.UntilDelivered(() => isHandedOver);

        ada.RestartInResort();
        ada.OpenGuildHouse();
        ada.OpenGuildTab(GUILD_INFO);
        Assert.Equal([("You", "9", "Member"), ("Bert", "9", "Leader")], Rows(ada));
        Assert.False(ada.Sees("Edit"));
    }

    [Fact]
    public void WithTheServerAwayEachTabOffersItsRetry()
    {
        var game = m_world.Player("Ada");
        var coins = game.ResortCoins;
        game.ToleratesErrors = true;

        FailThenRetry(() => game.SearchGuilds("Teapots"));
        FailThenRetry(() => game.TapInHouse("Result"));
        Assert.Equal(5, game.MemberRows.Count);
        game.OpenGuildTab(CREATE);
        FailThenRetry(() =>
        {
            game.FoundGuild("Seagulls");
            game.Until("Retry");
            Assert.Equal(coins, game.ResortCoins);
        });
        game.CloseGuildHouse();

        m_world.Server.Stop();
        game.OpenGuildHouse();
        game.Until("Retry");
        game.Wait(1);
        game.Key(Key.Escape);
        game.Wait(1);
        Assert.Equal((0, 0), (game.OpenedUrls.Count, game.Resolve<ScreenManager>().ScreenStackCount));
        FailThenRetry(game.OpenGuildHouse);
        Assert.Equal(
            (CHAT, "Seagulls", coins - 200),
            (CurrentTab(game), game.Guilds.PlayerGuild!.Name, game.ResortCoins)
        );
        FailThenRetry(game.LeaveGuild);
        Assert.Equal("", game.Guilds.PlayerGuildId);

        void FailThenRetry(Action attempt)
        {
            m_world.Server.Stop();
            attempt();
            foreach (var isBack in (bool[])[false, true])
            {
                game.Until("Retry");
                game.Wait(1);
                if (isBack)
                    m_world.Server.Start();
                game.TapInHouse("Retry");
            }
        }
    }

    [Fact]
    public void WhoCannotBeExpelledIsStillListed()
    {
        var (ada, _) = m_world.Seagulls();
        ada.ToleratesErrors = true;
        ada.OpenGuildTab(GUILD_INFO);
        m_world.Server.Stop();
        ada.TapInHouse("Expel");
        ada.TapInHouse("Confirm");
        ada.Until("Retry");
        ada.Wait(1);
        Assert.Equal(2, ada.MemberRows.Count);

        m_world.Server.Start();
        ada.TapInHouse("Retry");
        Assert.Single(ada.MemberRows);
    }

    [Fact]
    public void ALonePlayerIsLetIntoAResidentsGuildAndVisitsItsLeader()
    {
        using var game = GameDriver.InResort();
        Assert.False(game.Sees("Hud/Guild"));
        game.ReachGuilds("Ada");
        game.OpenGuildHouse();
        game.JoinGuild("Secret");

        game.RestartInResort(TimeSpan.FromMinutes(1));
        game.OpenGuildHouse();
        game.OpenGuildTab(GUILD_INFO);
        Assert.Equal(("Madame Myrtle", "13", "Leader"), Rows(game)[0]);
        game.TapInHouse("Madame Myrtle");
        game.ChangeCity(() => game.Tap("Menu/Visit"));

        Assert.Equal("Secret Garden", HostsGuild(game));
    }

    [Fact]
    public void TheProfileAFriendsCardAndTheVisitPanelEachNameTheirOwnersGuild()
    {
        var game = m_world.Player("Ada");
        game.FoundGuild("Seagulls");
        game.CloseGuildHouse();
        game.OpenFriends();
        game.LogIn();
        game.PassWelcome();
        var card = game.FriendCards[0];
        var theirs = card.m_guildName.Text;
        Assert.DoesNotContain(theirs, (string[])["", "Seagulls"]);

        game.ChangeCity(() => game.Tap(card.VisitFriendButton));
        Assert.Equal(theirs, HostsGuild(game));
        game.GoHome();
        game.OpenProfile();
        Assert.True(game.Sees("Seagulls"));
        game.TapInHouse("OpenGuild");
        Assert.Equal((CHAT, true), (CurrentTab(game), game.Guilds.PlayerIsLeader));
    }

    private static string HostsGuild(GameDriver game)
    {
        var name = game.Find<HUDFriendInfo>().m_guildName;
        Assert.True(name.Node.IsActive);
        return name.Text;
    }

    private static void Edit(GameDriver game, Action change)
    {
        game.OpenGuildTab(GUILD_INFO);
        game.TapInHouse("Edit");
        change();
        game.TapInHouse("Save");
        game.OpenGuildTab(GUILD_INFO);
    }

    private static GuildScreenTabType[] Tabs(GameDriver game) =>
        [.. Enum.GetValues<GuildScreenTabType>().Where(tab => game.Sees(game.GuildHouse.GetTabButtonByType(tab)))];

    private static GuildScreenTabType? CurrentTab(GameDriver game) => game.GuildHouse.CurrentTabButton?.TabType;

    private static GuildInfoTabContainer Info(GameDriver game) => game.GuildHouse.InfoTab;

    private static (string, string, string, string) Particulars(GameDriver game)
    {
        var info = Info(game);
        return (info.m_nameText.Text, info.m_descriptionText.Text, info.m_requiredLevel.Text, info.m_type.Text);
    }

    private static List<(string Name, string Level, string Role)> Rows(GameDriver game) =>
        game.MemberRows.ConvertAll(row => (row.m_playerNameText.Text, row.m_playerLevelText.Text, row.m_role.Text));
}
