using Corvane.SDK;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Game.Tests.Common.Tutorial;
using Solmira.Resort.Friends;

namespace Solmira.Game.Tests.Resort.Friends;

public sealed class FriendModeTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();

    private FriendModeManager Visits => m_game.Resolve<FriendModeManager>();
    private Scene City => m_game.Runtime.Scenes.Active;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AVisitWaitsForTheLessonsEndAndTheWayHomeLoadsTheCityAgain()
    {
        var (home, visited) = (City, new List<string>());
        m_game.Resolve<SignalBus>().Subscribe<OnFriendResortVisitedSignal>(signal => visited.Add(signal.PlayerID));
        m_game.Wait(4);
        m_game.SaveOnServer();
        var snapshot = "";
        CorvaneSDK.SnapshotController.CreateSnapshot("", answer => snapshot = answer.SnapshotKey, null);
        m_game.Until(() => snapshot != "");
        m_game.Give("lemon", 3);

        m_game.Teach(new DelayTutorialStep(2));
        Visits.LoadGameAsFriendMode("somebody");
        Visits.LoadGameAsFriendMode("", int.Parse(snapshot));
        m_game.Wait(1);
        Assert.False(Visits.IsFriendMode);
        m_game.Until(() => City != home && m_game.IsLoaded);
        Assert.Equal([snapshot], visited);
        Assert.Equal((true, true, ""), (Visits.IsFriendMode, Visits.IsNpc, Visits.FriendPlayerId));

        m_game.ChangeCity(Visits.LoadGameAsDefaultMode);
        Assert.Equal((SceneNames.CITY, false, -1), (City.Name, Visits.IsFriendMode, Visits.NpcSnapshotId));
        Assert.Equal(3, m_game.Amount("lemon"));
    }

    [Fact]
    public void AVisitThatWaitedIsForgottenOnceThePlayerHasLeft()
    {
        m_game.Teach(new DelayTutorialStep(60));
        Visits.LoadGameAsFriendMode("somebody");
        m_game.Runtime.Scenes.Load(SceneNames.BATTLE);
        m_game.Until(() => City.Name == SceneNames.BATTLE && m_game.IsLoaded);
        m_game.EnterResort();

        m_game.Learn(new DelayTutorialStep(0.1f));
        m_game.Wait(1);
        Assert.False(Visits.IsFriendMode);
    }

    [Fact]
    public void APlayerIsVisitedByIdAndOneWhoIsGoneOffersTheWayHome()
    {
        m_game.Land.Unlock(2);
        m_game.Levels.DebugPlayerLevelUp(6);
        var cell = m_game.FreeLand(3, 2);
        var lodge = m_game.PutOnMap("lantern_lodge", cell);
        m_game.Wait(4);
        m_game.SaveOnServer();
        var hostId = m_game.PlayerId;
        using var guest = GameDriver.InResort(new() { Server = new Uri(m_game.Server.Address) });
        var (visits, coins) = (guest.Resolve<FriendModeManager>(), guest.ResortCoins);

        guest.ChangeCity(() => visits.LoadGameAsFriendMode(hostId));
        Assert.Equal((hostId, false), (visits.FriendPlayerId, visits.IsNpc));
        Assert.Equal((6, true), (guest.Levels.CurrentLevel, guest.Land.IsUnlocked(2)));
        Assert.Equal(lodge, guest.ViewAt(cell)!.Building!.Id);
        guest.ChangeCity(visits.LoadGameAsDefaultMode);

        visits.LoadGameAsFriendMode("nobody");
        guest.ToleratesErrors = true;
        guest.Until("No visit today");
        guest.ChangeCity(() => guest.Tap("Cancel"));
        Assert.Equal((false, 1, coins), (visits.IsFriendMode, guest.Levels.CurrentLevel, guest.ResortCoins));
        Assert.Null(guest.ViewAt(cell));
    }

    [Fact]
    public void TheBackKeyClosesWhatIsOpenAndThenLeadsHome()
    {
        m_game.VisitShowplace();
        m_game.Tap("FriendInfo/HostPortrait");
        m_game.Wait(1);
        m_game.Key(Key.Escape);
        m_game.Wait(1);
        Assert.True(Visits.IsFriendMode);
        m_game.ChangeCity(() => m_game.Key(Key.Escape));
        Assert.False(Visits.IsFriendMode || m_game.Sees("Leaving so soon?"));

        m_game.Wait(1);
        m_game.Key(Key.Escape);
        m_game.Until("Leaving so soon?", 1);
    }

    [Fact]
    public void RequestsThatChangeNothingAreIgnoredAndALikeDrawsFromItsOwnRows()
    {
        var home = City;
        Visits.LoadGameAsDefaultMode();
        Visits.LoadGameAsFriendMode("", npcSnapshotId: 0);
        m_game.Wait(1);
        Assert.Equal((home, false), (City, Visits.IsFriendMode));

        var fresh = m_game.Resolve<Container>().Create<FriendModeManager>();
        List<Reward> gift = [new ExperienceReward(1)];
        fresh.LoadFriendLikeRewards([new() { Rewards = gift }]);
        fresh.LoadFriendLikeRewards([new() { Rewards = gift, IsLikeSent = true }]);
        Assert.Same(gift, fresh.GetRandomLikeReward(isLikeSent: true));
        Assert.Empty(fresh.GetRandomLikeReward(isLikeSent: false));
    }
}
