using Corvane.SDK;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Friends.Profile;
using Solmira.Resort.Guilds.Screens;
using Solmira.Resort.Hud.Buttons;
using Solmira.Resort.Quests;

namespace Solmira.Game.Tests.Resort.Friends;

public sealed class ProfileTests
{
    [Fact]
    public void AProductADealAShipAndAQuestEachRaiseTheirRowAlsoForAVisitor()
    {
        using var game = GameDriver.InResort();
        game.StartJobs("mint");
        game.LetWork(600);
        QuestManager.ForceCompleteGoalsByQuest(game.QuestOf("first_mint"));
        game.ClaimQuest("first_mint");
        game.RestoreHarbour();
        game.RestoreTradingPost();
        game.HearOut();
        game.OpenTradingPost();
        game.StockFor(game.Deals[0]);
        game.CompleteDeal(0);
        CloseAll(game);
        game.OpenHarbour();
        game.UnlockLane(0);
        game.StockShip(0);
        game.LoadShip(0);
        game.AwaitShip(0);
        game.UnloadShip(0);
        CloseAll(game);
        game.SaveOnServer();

        game.RestartInResort();
        CloseAll(game);
        game.OpenProfile();
        Assert.Equal(["1", "1", "1", "1", "0"], Rows(game));
        Assert.True(game.Sees($"{game.Levels.CurrentXp} / {game.Levels.CurrentLevelXp}"));
        var (hostId, name) = (game.PlayerId, CorvaneSDK.Player.Player!.Nickname!);

        using var guest = GameDriver.InResort(new() { Server = new Uri(game.Server.Address) });
        guest.VisitPlayer(hostId);
        guest.Until(name);
        guest.TapAndWait("HostPortrait");
        Assert.Equal(["1", "1", "1", "1", "0"], Rows(guest));
        Assert.True(guest.Sees("In no guild"));
        Assert.DoesNotContain((string[])["ChangeAvatar", "EditName", "OpenGuild"], button => guest.Sees(button));
    }

    [Fact]
    public void AHostWhoseMapHasLessAppealThanTheirLevelTookShowsAnEmptyBar()
    {
        using var game = GameDriver.InResort();
        game.VisitPlayer(VisitDriving.ResidentId(2));
        game.Ranks.RestoreAppeal(0);
        game.TapAndWait("HostPortrait");
        Assert.StartsWith("0 / ", game.Find<ProfileScreen>().m_resortBar.Text.Text);
    }

    [Fact]
    public void FromTheLastRankOnAppealLeadsToGifts()
    {
        using var game = GameDriver.InResort();
        game.Ranks.DebugSetResortLevel(10);
        game.OpenProfile();
        Assert.True(game.Sees("Experience at this level") && game.Sees("Appeal to the next gift"));
    }

    [Fact]
    public void AvatarsAreChosenOrBoughtForCoinsGemsOrGoodsAndOutlastARestart()
    {
        using var game = GameDriver.InResort();
        game.Give("soft_currency", 1500);
        game.Give("hard_currency", 40 - game.Gems);
        var coins = game.ResortCoins;
        game.OpenAvatars();
        Assert.False(game.Sees("UseAvatar") || game.Sees("BuyAvatar"));
        game.Tap("female_profile");
        game.Tap("UseAvatar");
        Assert.Equal("female_profile", InUse(game));

        game.Tap("avatar_turtle");
        game.DoubleClick("BuyAvatar");
        Assert.Equal(("avatar_turtle", coins - 1500), (InUse(game), game.ResortCoins));

        game.TapAndWait("avatar_parrot");
        game.TapAndWait("BuyAvatar");
        Assert.Equal(40, game.Gems);
        game.TapAndWait("BuyAvatar");
        Assert.Equal(("avatar_parrot", 0), (InUse(game), game.Gems));

        game.Tap("avatar_sun");
        game.TapAndWait("BuyAvatar");
        Assert.IsNotType<ChangeAvatarScreen>(game.Resolve<ScreenManager>().GetLastScreen());
        game.Key(Key.Escape);
        game.Wait(1);

        game.Give("hard_currency", 1000);
        game.Give("compass", 2);
        game.Tap("avatar_captain");
        game.TapAndWait("BuyAvatar");
        Assert.True(game.Resolve<ScreenManager>().IsShown<BuyMissingItemScreen>());
        game.TapAndWait("Buy");
        Assert.Equal(("avatar_captain", 0), (InUse(game), game.Amount("compass")));

        game.RestartInResort();
        game.OpenProfile();
        Assert.Equal(
            game.Resolve<AssetService>().GetAvatarSprite("avatar_captain"),
            game.Find<ProfileScreen>().m_profileImage.Sprite
        );
        game.TapAndWait("ChangeAvatar");
        Assert.False(game.AvatarCard("avatar_parrot").m_disabledOverlay.IsActive);
        Assert.True(game.AvatarCard("avatar_sun").m_disabledOverlay.IsActive);
    }

    [Fact]
    public void AnEventsAvatarIsOnSaleOnlyWhileItsTimerRuns()
    {
        using var game = GameDriver.InResort();
        game.OpenAvatars();
        game.Tap("avatar_blossom");
        Assert.False(game.Sees("BuyAvatar"));

        game.StartOfflineEvent("blossom_festival", minutes: 90);
        game.Tap("avatar_blossom");
        Assert.True(game.Sees("BuyAvatar") && game.Sees("1h29m"));

        game.Sleep(TimeSpan.FromHours(2));
        game.AwaitEvents();
        Assert.Null(game.AvatarCard("avatar_blossom").Event);
        Assert.False(game.Find<ChangeAvatarScreen>().m_buyButton.Node.IsActive);
    }

    [Fact]
    public void TheGuildButtonLeadsToTheGuildsOnceTheyAreUnlocked()
    {
        using var game = GameDriver.InResort();
        game.OpenProfile();
        Assert.False(game.Find<ProfileScreen>().m_guildButton.Interactable);
        CloseAll(game);

        game.Claim(new FeatureUnlockReward { FeatureKey = FeatureKeys.GUILD });
        game.OpenProfile();
        game.TapAndWait("OpenGuild");
        Assert.IsType<GuildScreen>(Assert.Single(game.Resolve<ScreenManager>().ScreensStack));
    }

    [Fact]
    public void TheMapTheProfileAndTheLoginKnowThePlayerByOneName()
    {
        const string LONGEST = "Wilhelmina Longbeard";
        using var game = GameDriver.Loaded();
        Write(LONGEST);
        Write("");
        game.Until("A name needs at least 3 letters");
        Write("big arse");
        game.Until("Please choose another name");
        Assert.True(game.Sees(LONGEST));

        game.EnterResort();
        game.OpenProfile();
        Assert.True(game.Sees(LONGEST));
        game.Rename("Pippa");
        CloseAll(game);
        game.LeaveResort();
        Assert.True(game.Sees("Pippa"));

        game.RestartInResort();
        game.TapAndWait("Hud/Settings");
        game.LogIn();
        Assert.True(
            game.Sees(
                "Welcome to the Postcard Club, Pippa. From level 6 on, friends visit each other's resorts and leave likes "
                    + "there. And since it is your first time, a gift is on its way!"
            )
        );

        void Write(string name)
        {
            game.FillIn("PlayerName", name);
            game.Key(Key.Enter);
            game.Wait(1);
        }
    }

    [Fact]
    public void AShortOrFoulNameCannotBeSentAndOneThatFailedCanBeSentAgain()
    {
        using var server = new OwnServer();
        using var game = GameDriver.InResort(server.Launch);
        game.OpenProfile();
        game.TapAndWait("EditName");
        var screen = game.Find<ChangeNickNameScreen>();
        var name = CorvaneSDK.Player.Player!.Nickname;
        game.Type("ab");
        Assert.True(game.Sees("2/20") && !screen.ConfirmButton.Interactable);
        game.Tap(game.See().Find("Confirm")!.Point);
        game.Type("c");
        Assert.True(game.Sees("3/20") && screen.ConfirmButton.Interactable);

        game.Retype("big arse");
        game.Tap("Confirm");
        game.TapAndWait("Cancel");
        game.TapAndWait("EditName");
        Assert.Equal(name, screen.InputField.Text);
        game.Retype("big arse");
        screen.ConfirmButton.Invoke();
        game.Wait(1);
        Assert.Equal(name, CorvaneSDK.Player.Player!.Nickname);

        game.ToleratesErrors = true;
        server.Stop();
        game.Retype("Twenty letters, and then some");
        game.Tap("Confirm");
        game.Until("That did not get through. Please try again");
        server.Start();
        game.Retype("Twenty letters, and then some");
        game.Key(Engine.Input.Key.Enter);
        game.Wait(1);
        Assert.Equal("Twenty letters, and ", game.Find<ProfileScreen>().m_nickname.Text);
    }

    [Fact]
    public void TheFeedbackButtonOpensItsPageOnceASceneUntilItIsRefusedForGood()
    {
        using var game = GameDriver.InResort();
        game.Levels.DebugPlayerLevelUp(5);
        Assert.False(game.Sees("Hud/Feedback"));

        Restart();
        game.Tap("Hud/Feedback");
        game.TapAndWait("Yes");
        Assert.Equal("/feedback", Assert.Single(game.OpenedUrls).AbsolutePath);
        game.TapAndWait("Settings");
        CloseAll(game);
        Assert.False(game.Sees("Hud/Feedback"));

        Restart();
        game.Tap("Hud/Feedback");
        game.Tap("Toggle");
        game.TapAndWait("No");
        Restart();
        Assert.Null(game.Runtime.Scenes.Find<HUDGameFeedback>());

        void Restart()
        {
            game.RestartInResort();
            CloseAll(game);
        }
    }

    private static string InUse(GameDriver game) => game.Resolve<ProfileAvatarManager>().PlayerAvatarKey;

    private static List<string> Rows(GameDriver game) =>
        game.Runtime.Scenes.FindAll<StatisticsItemView>().ConvertAll(row => row.m_amount.Text);

    private static void CloseAll(GameDriver game)
    {
        game.Wait(1);
        while (game.Resolve<ScreenManager>() is { ScreenStackCount: > 0 } screens)
        {
            screens.CloseAllScreens();
            game.Wait(1);
        }
    }
}
