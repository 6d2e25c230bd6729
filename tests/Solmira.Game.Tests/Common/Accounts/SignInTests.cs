using Corvane.SDK;
using Solmira.Campaign.BattleMeta.Campaign.Map;
using Solmira.Common.Accounts;
using Solmira.Common.Platform.SignIn;

namespace Solmira.Game.Tests.Common.Accounts;

public sealed class SignInTests
{
    [Fact]
    public void TheAccountGivesTheFirstNicknameAndNeverReplacesAChosenOne()
    {
        using var game = GameDriver.Loaded();
        var social = game.Resolve<BaseSocialManager>();
        var id = social.GetID();
        Assert.Equal(social.GetUsername(), CorvaneSDK.Player.Player!.Nickname);
        CorvaneSDK.Player.UpdateNickname("Chosen", null, null);
        game.Wait(1);

        game.Restart();
        game.Load();

        Assert.Equal(id, game.Resolve<BaseSocialManager>().GetID());
        Assert.Equal("Chosen", CorvaneSDK.Player.Player!.Nickname);
    }

    [Theory]
    [InlineData(null, "Longbeard")]
    [InlineData("Pippa", "Pippa")]
    public void ANameThatAnEarlierMapKeptToItselfStaysUnlessTheAccountHasAChosenOne(string? chosen, string expected)
    {
        using var game = GameDriver.Loaded();
        CorvaneSDK.Player.UpdateNickname(chosen ?? CorvaneSDK.Player.Player!.Nickname!, null, null);
        game.Wait(1);
        FennickPlayerPrefs.Set("nickname", CorvaneSDK.Player.Player!.Nickname!);
        FennickPlayerPrefs.Set("player_selected_name", "Longbeard");

        game.Restart();
        game.Load();

        Assert.Equal(
            (expected, expected),
            (CorvaneSDK.Player.Player!.Nickname, game.Find<MapScreen>().m_playerName.Text)
        );
    }

    [Fact]
    public void AnAccountThatBelongsToAnotherPlayerIsKeptForTheSaveChoice()
    {
        using var first = GameDriver.Loaded();
        var owner = CorvaneSDK.Player.Player!.PlayerId;
        using var second = new GameDriver(new() { Server = new Uri(first.Server.Address) }) { ToleratesErrors = true };
        File.Copy(IdentityFile(first), IdentityFile(second));
        second.Load();

        var social = second.Resolve<BaseSocialManager>();
        Assert.True(social.ShouldShowMigrateScreen);
        Assert.Equal((owner, 1), (social.CloudPersistence.Player!.PlayerId, social.CloudPersistence.ResortLevel));
    }

    [Fact]
    public void AFailedSignInDoesNotStopLoading()
    {
        using var game = new GameDriver();
        Directory.CreateDirectory(IdentityFile(game));
        game.Load();

        Assert.False(game.Resolve<BaseSocialManager>().Authenticated);
        Assert.True(string.IsNullOrEmpty(CorvaneSDK.Player.Player!.Nickname));
    }

    [Fact]
    public void GameCenterAsksItsUserOnlyOnce()
    {
        using var game = new Runtime();
        var platform = new RefusingPlatform();
        var social = new iOSSocialManager(platform);
        var failures = 0;
        social.SignIn(null, () => failures++, silent: true);
        social.SignIn(null, () => failures++, silent: false);

        Assert.Equal((2, 1), (failures, platform.Requests));
    }

    [Fact]
    public void TheDevelopmentSignInFailsAndTellsNothing()
    {
        using var game = new GameDriver(stage: _ => { });
        game.ToleratesErrors = true;
        var social = new EditorSocialManager();
        var failures = 0;
        social.SignIn(() => Assert.Fail("Signed in"), () => failures++, silent: false);
        social.SimulateSignIn();

        Assert.Equal((1, "", "", null), (failures, social.GetUsername(), social.GetID(), social.GetPlatform()));
    }

    private static string IdentityFile(GameDriver game) => Path.Combine(game.DataDir, LocalSocialPlatform.FILE_NAME);

    private sealed class RefusingPlatform : ISocialPlatform
    {
        public int Requests { get; private set; }
        public SocialUser? LocalUser => null;

        public void Authenticate(Action<bool> onComplete)
        {
            Requests++;
            onComplete(false);
        }
    }
}
