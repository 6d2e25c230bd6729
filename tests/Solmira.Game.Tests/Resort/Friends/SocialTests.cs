using Solmira.Common.Accounts;
using Solmira.Common.Platform.SignIn;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Friends.Account;
using Solmira.Resort.Friends.Social;
using Solmira.Resort.Hud;

namespace Solmira.Game.Tests.Resort.Friends;

public sealed class SocialTests
{
    private const string NOT_LOGGED_IN = "You have not joined the club";

    [Fact]
    public void ALoginPaysOnceAndShowsThreeResidentsAlsoAfterARestartAndALogout()
    {
        using var game = GameDriver.InResort();
        var gems = game.Gems;
        Assert.False(game.Sees("Hud/Friends"));
        game.OpenFriends();
        Assert.All((string[])["NpcCard", "LoginReward", "SignInCard"], card => Assert.True(game.Sees(card), card));
        game.Tap("FriendsLogin");
        game.Tap("LoginCancel");
        game.Until(NOT_LOGGED_IN);
        Assert.Empty(game.FriendCards);

        game.LogIn();
        Assert.True(game.Sees("Welcome!"));
        game.TapAndWait("Confirm");
        game.OpenGift();
        Assert.Equal((gems + 10, false), (game.Gems, game.Sees("LoginReward")));
        Assert.Equal(
            ["Marigold 12", "Old Barnaby 19", "Pippa Pepper 8"],
            game.FriendCards.Select(card => $"{card.m_name.Text} {card.m_levels.Level.Text}")
        );

        game.RestartInResort();
        game.Tap("Settings");
        game.Tap("FriendsLogin");
        game.Tap("LoginCancel");
        game.Until(NOT_LOGGED_IN);
        game.Wait(1);
        Assert.Equal(0, game.Resolve<ScreenManager>().ScreenStackCount);
        game.Tap("Settings");
        game.LogIn();
        game.TapAndWait("Confirm");
        Assert.Equal((gems + 10, 0), (game.Gems, game.Resolve<ScreenManager>().ScreenStackCount));
        game.Tap("Settings");
        game.Tap("Leave club");
        game.TapAndWait("Confirm");
        game.OpenFriends();
        Assert.Equal((true, 3), (game.Sees("Join club"), game.FriendCards.Count));
    }

    [Fact]
    public void AFriendSeesNameAndAvatarOnCardAndPanelLikesOnceAndLosesTheCardWithTheAccount()
    {
        const string name = "<size=9>Ada</size>";
        using var host = GameDriver.InResort();
        host.BeKnownAs("ada");
        host.Tap("Settings");
        host.LogIn();
        host.PassWelcome();
        host.OpenProfile();
        host.Rename(name);
        host.Tap("ChangeAvatar");
        host.Tap("female_profile");
        host.Tap("UseAvatar");
        host.SaveOnServer();

        using var guest = GameDriver.InResort(new() { Server = new Uri(host.Server.Address) });
        guest.BeKnownAs("bob", "ada", "nobody", "resident-1");
        guest.OpenFriends();
        guest.LogIn();
        guest.PassWelcome();
        var card = guest.FriendCards[0];
        var avatar = guest.Resolve<AssetService>().GetAvatarSprite("female_profile");
        Assert.Equal((name, true, avatar), (card.m_name.Text, card.m_name.Literal, card.m_avatar.Sprite));

        guest.ChangeCity(() => guest.Tap(card.VisitFriendButton));
        var panel = guest.Find<HUDFriendInfo>();
        Assert.Equal(
            (name, true, avatar),
            (panel.m_playerName.Text, panel.m_playerName.Literal, panel.m_profileAvatar.Sprite)
        );
        guest.LikeResort();
        guest.LikeResort();
        Assert.True(guest.Sees("You have liked this resort today"));
        guest.GoHome();
        Assert.Null(guest.Runtime.Scenes.Find<HUDFriendInfo>());

        host.FetchMessages();
        Assert.Single(host.LikeBalloons);
        host.Resolve<PlayerPersistenceManager>().DeletePlayer(null);
        host.Step(5);

        guest.Resolve<ScreenManager>().CloseAllScreens();
        guest.OpenFriends();
        Assert.Equal("Marigold", Assert.Single(guest.FriendCards).m_name.Text);
        var face = guest.Runtime.Scenes.FindAll<SocialFriendView>().Single(card => card.IsNpc).m_avatar.Sprite!.Name;
        guest.ChangeCity(() => guest.Tap("NpcCard/Visit"));
        Assert.Equal(face, guest.Find<HUDFriendInfo>().m_profileAvatar.Sprite!.Name);
        guest.LikeResort();
        Assert.True(guest.Sees("You have no more likes to give until tomorrow"));
    }

    [Fact]
    public void AFriendWhoDeletesTheAccountLeavesAGiftAndACardThatLeadsHomeAgain()
    {
        using var game = GameDriver.InResort();
        game.BeKnownAs("bob", "ada");
        var playerId = game.PlayerId;
        using var friend = GameDriver.InResort(new() { Server = new Uri(game.Server.Address) });
        friend.BeKnownAs("ada");
        friend.Tap("Settings");
        friend.LogIn();
        friend.PassWelcome();
        friend.VisitPlayer(playerId);
        friend.LikeResort();
        friend.GoHome();
        game.OpenFriends();
        game.LogIn();
        game.PassWelcome();
        var card = Assert.Single(game.FriendCards);

        friend.Tap("Settings");
        friend.TapAndWait("DeleteAccount");
        friend.Type("delete");
        friend.ToleratesErrors = true;
        friend.Tap("Confirm");
        friend.Until("Farewell");

        game.ToleratesErrors = true;
        game.Tap(card.VisitFriendButton);
        game.Until("No visit today");
        game.ChangeCity(() => game.Tap("Cancel"));
        game.ToleratesErrors = false;
        game.Wait(1);
        game.Pop(Assert.Single(game.LikeBalloons));
        game.OpenFriends();
        Assert.Equal((true, 0, 0), (game.IsAtHome, game.FriendCards.Count, game.LikeBalloons.Count));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALoginThatFailsAtEitherStepChangesNothing(bool failsLate)
    {
        using var game = GameDriver.InResort();
        var gems = game.Gems;
        game.ToleratesErrors = true;
        game.OpenFriends();
        if (failsLate)
            game.TapAndWait("FriendsLogin");
        File.WriteAllText(game.LoginFile, "{ broken");
        game.Tap(failsLate ? "LoginContinue" : "FriendsLogin");

        game.Until(NOT_LOGGED_IN);
        Assert.Equal((gems, false), (game.Gems, game.Resolve<FacebookManager>().IsLoggedIn));
        Assert.False(FacebookManager.IsLoggedInBefore);
    }

    [Fact]
    public void WithoutItsTableTheLoginGiftStaysOwed()
    {
        using var server = new OwnServer();
        server.RemoveTable("socialrewards");
        using var game = GameDriver.InResort(server.Launch);
        game.OpenFriends();
        game.LogIn();
        game.PassWelcome();

        Assert.Equal(3, game.FriendCards.Count);
        Assert.False(game.Resolve<PlayerPersistence>().FacebookRewardCollected);
    }

    [Fact]
    public void TheSignInButtonMakesUpForAFailedStart()
    {
        using var game = new GameDriver();
        var obstacle = Directory.CreateDirectory(Path.Combine(game.DataDir, LocalSocialPlatform.FILE_NAME));
        game.Load();
        game.EnterResort();
        game.Tap("Settings");
        game.TapAndWait("SignIn");
        Assert.True(game.Sees("Sign-in failed"));
        game.TapAndWait("Confirm");

        obstacle.Delete();
        game.OpenFriends();
        game.TapAndWait("SignIn");
        game.TapAndWait("Confirm");
        game.TapAndWait("Settings");
        Assert.Equal((true, false), (game.Resolve<BaseSocialManager>().Authenticated, game.Sees("SignIn")));
    }
}
