using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Buildings.Actors;

namespace Solmira.Game.Tests.Resort.Buildings;

public sealed class ActorTests
{
    private const int ZUZU = 6;
    private const int GONE = 77;

    [Fact]
    public void ARewardUnlocksAResidentForGoodAndOneWhoHasLeftTheTableHarmsNothing()
    {
        using var game = GameDriver.InResort();
        List<int> announced = [];
        game.Resolve<SignalBus>().Subscribe<ActorUnlockedSignal>(signal => announced.Add(signal.ActorId));
        var actors = game.Resolve<ActorService>();
        Assert.Equal(
            ["Bruna", "Zuzu"],
            actors.Actors.Where(actor => !actors.IsUnlocked(actor.Id)).Select(actor => actor.Name)
        );

        game.Claim(new ActorUnlockReward(ZUZU));
        game.Claim(new ActorUnlockReward(GONE));
        game.RestartInResort();

        Assert.Equal([ZUZU, GONE], announced);
        actors = game.Resolve<ActorService>();
        Assert.True(actors.IsUnlocked(ZUZU));
        Assert.Contains(GONE, game.Resolve<ActorPersistence>().UnlockedActors);
        game.ToleratesErrors = true;
        Assert.Equal(("cappy", "cappy"), (actors.GetActor(GONE)!.Key, actors.GetActorByKey("nobody")!.Key));
        Assert.Equal(2, game.Errors.Count);
    }

    [Theory]
    [InlineData("""[{ "id": 1, "key": "finn" }, { "id": 1, "key": "zuzu" }]""")]
    [InlineData("""[{ "id": """)]
    public void AnUnusableTableEndsInTheRetryDialog(string rows)
    {
        using var server = new OwnServer();
        server.Write("data/actor.json", rows);
        using var game = GameDriver.Loaded(server.Launch);
        game.ToleratesErrors = true;

        game.Tap("Resort");
        game.Until("Failed to load relationshipprogress file");

        Assert.True(game.Sees("Retry"));
    }

    [Fact]
    public void APortraitPlaysAnExpressionOrIdlesAndFadesAway()
    {
        using var game = GameDriver.InResort();
        var template = game.Resolve<AssetService>().GetActorDialogAvatar("finn")!;
        var portrait = game.Runtime.Scenes.Active.Root.Spawn<ActorUiView>(template());

        portrait.Animate("juggle");
        Assert.Equal(("idle", true), (portrait.Expression, portrait.IsPlaying));
        game.Until(() => !portrait.IsPlaying);

        var hasFaded = false;
        portrait.FadeAwakeSpineObject(() => hasFaded = true);
        game.Wait(0.6);
        Assert.Equal((true, 0), (hasFaded, portrait.ActorSkeletonGraphic!.Alpha));
    }
}
