using Corvane.Models.Enums;
using Corvane.SDK;
using Solmira.Common.Platform.SignIn;
using Solmira.Common.Services.Analytics;
using Solmira.Game.Tests.Common.Backend;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Friends.Account;

namespace Solmira.Game.Tests.Resort.Friends;

public sealed class AccountTests
{
    private const string FAILED = "That did not get through. Please try again";

    [Theory]
    [InlineData("CloudSave", true, 0, 70)]
    [InlineData("DeviceSave", true, 0, 20)]
    [InlineData("CloudSave", false, 0, 20)]
    [InlineData("CloudSave", true, 1, 70)]
    [InlineData("DeviceSave", true, 1, 20)]
    [InlineData("CloudSave", true, 2, 70)]
    [InlineData("DeviceSave", true, 2, 20)]
    public void OfTwoSavesTheChosenOneIsKeptAndGoesOnSaving(string card, bool isTrusted, int lostAnswers, int mint)
    {
        using var owner = GameDriver.InResort();
        owner.Server.Options.TrustSocialIds = isTrusted;
        LogInAsShared(owner, mint: 70);
        var ownerId = owner.PlayerId;
        using var proxy = new FlakyProxy(owner.Server.Address, seed: 1);
        using var game = GameDriver.InResort(new() { Server = proxy.Address });
        game.ToleratesErrors = true;
        LogInAsShared(game, mint: 20);
        game.ToleratesErrors = !isTrusted || lostAnswers == 2;
        proxy.LoseAnswers("/devices/migrate", lostAnswers);

        game.Tap(card);
        game.Tap("KeepSave");
        if (lostAnswers == 2)
        {
            game.Until("Your progress has changed");
            game.Tap("Confirm");
        }
        if (mint == 70 || lostAnswers == 2)
            PlayOnAfterRestart(game);
        else
            game.Until(isTrusted ? "Your save has been kept" : "That did not work. Both saves are as they were");
        Assert.Equal((mint, isTrusted), (game.Amount("mint"), game.PlayerId == ownerId));

        game.Give("mint", 1);
        game.SaveOnServer();
        game.RestartInResort();
        game.Wait(5);
        Assert.Equal((mint + 1, true), (game.Amount("mint"), game.IsSynced));
        Assert.False(game.Resolve<ScreenManager>().IsShown<MigrationScreen>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASignInThatAnotherOwnsOffersTheChoiceAtEachLoadOfTheResortUntilOneSaveIsKept(bool isTrusted)
    {
        using var owner = GameDriver.Loaded();
        owner.Server.Options.TrustSocialIds = isTrusted;
        using var game = new GameDriver(new() { Server = new Uri(owner.Server.Address) }) { ToleratesErrors = true };
        File.Copy(
            Path.Combine(owner.DataDir, LocalSocialPlatform.FILE_NAME),
            Path.Combine(game.DataDir, LocalSocialPlatform.FILE_NAME)
        );
        game.Load();
        game.EnterResort();

        game.TapAndWait("KeepSave");
        game.LeaveResort();
        game.EnterResort();

        Assert.Equal(
            (!isTrusted, isTrusted),
            (game.Resolve<ScreenManager>().IsShown<MigrationScreen>(), game.PlayerId == owner.PlayerId)
        );
    }

    [Theory]
    [InlineData("ResetAccount", "reset", "delete", "/players/reset")]
    [InlineData("DeleteAccount", "Delete", "delete ", "/players")]
    public void TheRightWordEndsTheGameOnlyOnceTheServerHasAgreed(
        string button,
        string word,
        string wrongWord,
        string path
    )
    {
        using var server = new OwnServer();
        using var proxy = new FlakyProxy(server.Running.Address, seed: 1);
        using var game = GameDriver.InResort(new() { Server = proxy.Address });
        game.SaveOnServer();
        var (playerId, mint) = (game.PlayerId, game.Amount("mint"));
        game.Give("mint", 5);
        game.Tap("Settings");
        game.TapAndWait(button);
        game.Type(wrongWord);
        game.Tap(game.See().Find("Confirm")!.Point);
        game.Until("That is not the word");
        game.TapAndWait("Cancel");

        game.TapAndWait(button);
        game.ToleratesErrors = true;
        server.Stop();
        game.Type(word);
        game.Tap("Confirm");
        game.Until(FAILED);
        Assert.True(game.Saver.CanSave && FennickPlayerPrefs.HasKey(ScheduledSaver.LAST_SAVE_KEY));

        server.Start();
        game.UntilGone(FAILED);
        proxy.LoseAnswers(path, 2);
        game.Tap("Confirm");
        game.Until(FAILED);
        Assert.Empty(server.Running.ReadSave(playerId));
        game.Tap("Confirm");
        var isDeletion = button == "DeleteAccount";
        if (isDeletion)
        {
            game.Until("Farewell");
            game.Key(Key.Escape);
            game.Resolve<SignalBus>().Fire(new OnSavePlayerSignal());
            game.Saver.TrySaveLocalAndServer(force: true);
            Assert.Empty(server.Running.ReadSave(playerId));
            Assert.True(FennickPlayerPrefs.GetBool(DeltaDNAAnalyticsAdapter.SHOULD_RESTART_DDNA_SDK_KEY));
            game.Tap("Quit");
            Assert.False(game.IsRunning);
            game.Restart();
        }
        game.ToleratesErrors = false;
        PlayOnAfterRestart(game);
        Assert.Equal((mint, isDeletion), (game.Amount("mint"), game.PlayerId != playerId));
    }

    [Fact]
    public void ASaveThatArrivesAfterItsAccountWasDeletedOffersNoRestart()
    {
        using var game = GameDriver.InResort();
        game.ToleratesErrors = true;
        using (var detour = new Detour(game, "/sync") { IsHolding = true, HoldsRequests = true })
        {
            game.Saver.TrySaveLocalAndServer(force: true);
            game.Wait(1);
            Assert.Equal(1, detour.Count);
            game.Tap("Settings");
            game.TapAndWait("DeleteAccount");
            game.Type("Delete");
            game.Tap("Confirm");
            game.Until("Farewell");
        }
        game.Wait(5);
        Assert.Null(game.See().Find("Your progress has changed"));
        game.Tap("Quit");
    }

    [Fact]
    public void ACredentialIsAskedForInFullLinkedAndForgottenWhenItIsRevoked()
    {
        using var game = GameDriver.InResort();
        Assert.False(game.Resolve<AppleSignInManager>().Node.IsActive);
        var facility = new ScriptedFacility();
        var manager = new AppleSignInManager(facility);
        game.Runtime.Scenes.Active.Add(new Node("Credentials").With(manager));
        List<string> heard = [];
        game.Resolve<SignalBus>().Subscribe<AppleQuickLoginErrorSignal>(() => heard.Add("quick login failed"));
        game.Resolve<SignalBus>().Subscribe<AppleLoginWithIDSuccessSignal>(signal => heard.Add(signal.Credential.User));

        manager.TryLogin();
        game.Wait(1);
        CorvaneSDK.SocialMediasController.GetPlayerIdsBySocialMedias(
            [new("user", SocialMediaPlatform.APPLE_SIGN_IN)],
            answer => heard.Add(answer.Identifiers.Single().PlayerId!),
            null
        );
        game.Wait(1);
        Assert.Equal(["quick login failed", "user", game.PlayerId], heard);

        // A credential that the device has lost is asked for again.
        manager.TryLogin();
        game.Wait(1);
        Assert.Equal((5, "user"), (heard.Count, AppleSignInManager.LoggedInUserID));

        facility.CredentialsRevoked!("user");
        Assert.Equal(("INVALID", null), (AppleSignInManager.LoggedInUserID, facility.CredentialsRevoked));
    }

    private static void LogInAsShared(GameDriver game, int mint)
    {
        game.Give("mint", mint - game.Amount("mint"));
        game.SaveOnServer();
        game.BeKnownAs("shared");
        game.Tap("Settings");
        game.LogIn();
    }

    private static void PlayOnAfterRestart(GameDriver game)
    {
        game.PlayOnUntil(() => game.IsInBattleMode);
        game.EnterResort();
    }

    /// <summary>Has no stored credential, and lets the user make one.</summary>
    private sealed class ScriptedFacility : ICredentialFacility
    {
        private readonly Queue<Action> m_answers = [];

        public bool IsSupported => true;
        public Action<string>? CredentialsRevoked { get; set; }

        public void Update()
        {
            if (m_answers.TryDequeue(out var answer))
                answer();
        }

        public void QuickLogin(Action<Credential> onSuccess, Action<CredentialError> onError) =>
            m_answers.Enqueue(() => onError(new((int)AuthorizationErrorCode.Canceled)));

        public void Login(LoginOptions options, Action<Credential> onSuccess, Action<CredentialError> onError) =>
            m_answers.Enqueue(() => onSuccess(new("user")));

        public void GetCredentialState(
            string userId,
            Action<CredentialState> onSuccess,
            Action<CredentialError> onError
        ) => m_answers.Enqueue(() => onSuccess(CredentialState.NotFound));
    }
}
