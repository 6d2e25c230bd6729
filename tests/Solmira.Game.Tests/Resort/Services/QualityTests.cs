using Solmira.Resort.Services.Quality;
using Solmira.Resort.UI.Quality;
using Solmira.Resort.World.Effects;

namespace Solmira.Game.Tests.Resort.Services;

public sealed class QualityTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.InResort();
    private readonly List<OnSetFinalQualitySignal> m_finals = [];

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void AFastDeviceSettlesOnTheHighestTierAndStartsThereTheNextTime()
    {
        Listen();
        Assert.Equal((DeviceTiers.TIER1, QualityLevel.Low, 3, false), Seen());

        m_game.Wait(19);
        Assert.Empty(m_finals);
        m_game.Wait(2);
        Assert.Equal(DeviceTiers.TIER3, Assert.Single(m_finals).DeviceTier);
        Assert.InRange(m_finals[0].CurrentFps, 59, 61);
        m_game.RestartInResort();

        Assert.Equal((DeviceTiers.TIER3, QualityLevel.Medium, 10, true), Seen());
        m_game.LeaveResort();
        var battle = m_game.Runtime.Scenes.Active;
        Assert.Equal((null, QualityLevel.High), (battle.TargetFrameRate, battle.Quality));
    }

    [Fact]
    public void SlowFramesStepDownButStandingTimeAndAMinimisedWindowDoNotCount()
    {
        FennickPlayerPrefs.Set(QualityService.TIER_KEY, 3);
        m_game.FramesPerSecond = 24;
        m_game.RestartInResort();
        Listen();
        Time.Scale = 0;
        m_game.Wait(1);
        Time.Scale = 1;

        var runFrame = m_game.RunFrame;
        m_game.SetMinimised(true);
        (m_game.FramesPerSecond, m_game.RunFrame) = (5, (runtime, _) => runtime.Step(0));
        m_game.Wait(60);
        m_game.RunFrame = runFrame;
        m_game.SetMinimised(false);
        m_game.FramesPerSecond = 24;

        m_game.Wait(21);
        Assert.Equal(DeviceTiers.TIER2, Assert.Single(m_finals).DeviceTier);
        Assert.InRange(m_finals[0].CurrentFps, 23.99f, 24.01f);

        Assert.Equal((DeviceTiers.TIER2, QualityLevel.Low, 7, true), Seen());
    }

    [Fact]
    public void AnOpenScreenHoldsTheAdaptationAndAnUnknownTierIsPassedOver()
    {
        FennickPlayerPrefs.Set(QualityService.TIER_KEY, 9);
        m_game.RestartInResort();
        Assert.Equal((10, true), (Seen().Waves, Seen().HasTide));

        m_game.Wait(3);
        m_game.Tap("Settings");
        m_game.Wait(8);
        Assert.Equal((DeviceTiers)9, Seen().Tier);
        m_game.Key(Key.Escape);
        m_game.Wait(5);
        Assert.Equal(DeviceTiers.TIER3, Seen().Tier);
    }

    [Fact]
    public void AForcedTierThinsOutEndlessEffectsToNoLessThanOneParticleASecond()
    {
        m_game.ToleratesErrors = true;
        Listen();
        var glitter = m_game.Runtime.Scenes.Active.Root.Spawn<ParticleEmitter>(BuildingEffects.Glitter());
        var sleep = m_game.Runtime.Scenes.Active.Root.Spawn<ParticleEmitter>(BuildingEffects.Sleep());
        m_game.Step();
        Assert.Equal((1.2f, 1f), (glitter.Rate, sleep.Rate));

        m_game.Find<QualityManager>().SetTierFromSrOptions(DeviceTiers.TIER3);

        Assert.Equal((4f, 1.1f), (glitter.Rate, sleep.Rate));
        Assert.Equal(DeviceTiers.TIER3, Assert.Single(m_finals).DeviceTier);
        m_game.FramesPerSecond = 10;
        m_game.Wait(30);
        Assert.Equal(DeviceTiers.TIER3, Seen().Tier);
    }

    private void Listen() => m_game.Resolve<SignalBus>().Subscribe<OnSetFinalQualitySignal>(m_finals.Add);

    private (DeviceTiers Tier, QualityLevel Level, int Waves, bool HasTide) Seen()
    {
        var manager = m_game.Find<QualityManager>();
        return (
            m_game.Resolve<QualityService>().CurrentTier,
            m_game.Runtime.Scenes.Active.Quality,
            manager.m_wavesParticles.Count(wave => wave.IsActive),
            manager.m_water2DScript.Node.IsActive
        );
    }
}
