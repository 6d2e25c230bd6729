using Solmira.Common.Core.Audio;
using Solmira.Engine.Audio;

namespace Solmira.Game.Tests.Common.Core;

/// <summary>What is heard of all that the game asks for.</summary>
public sealed class SoundTests : IDisposable
{
    private readonly List<LogEntry> m_log = [];
    private readonly List<string> m_heard = [];
    private Runtime m_game;
    private AudioManager m_audio;

    public SoundTests() => (m_game, m_audio) = Start(ContentFolder.Find());

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void OnANewInstallEffectsAreOnAndMusicIsOff()
    {
        Assert.Equal((0, 0, 100), (m_audio.MasterVolume, m_audio.MusicVolume, m_audio.SfxVolume));

        m_audio.IsAdRunning = true;
        m_game.SetFocus(false);
        Assert.True(m_audio.IsAdRunning);
        m_game.SetFocus(true);
        Assert.False(m_audio.IsAdRunning);
    }

    [Fact]
    public void OfOneFrameOnlyWhatMattersMostIsHeard()
    {
        Ask("play_ui_click", "play_ui_show_shopscreen", "play_gold_earn", "play_gold_earn", "nobody_knows_this");
        Assert.Equal(["coin"], m_heard);
        Assert.False(m_audio.CheckIfEventExists("nobody_knows_this"));
    }

    [Fact]
    public void ManyAtOnceAreNoRattle()
    {
        string[] events =
        [
            "play_ui_build_ready",
            "play_gold_spend",
            "play_diamonds_earn",
            "play_fix_cleanland",
            "play_edit_flip",
        ];
        for (var frame = 0; frame < 8; frame++)
            Ask(events);
        Assert.Equal(4, m_heard.Count);
        Assert.Equal(4, m_heard.Distinct().Count());
    }

    [Fact]
    public void AQuickSweepLeavesNoShelfOut()
    {
        foreach (var framesUntilNext in (int[])[3, 7, 1, 11, 1])
        {
            Ask("play_ui_factory_collect");
            m_game.Step((framesUntilNext - 1) / 60.0);
        }
        Assert.Equal(Enumerable.Repeat("collect", 5), m_heard);
    }

    [Fact]
    public void ALockedStageSoundsRefused()
    {
        using var game = GameDriver.Loaded();
        game.Runtime.Get<AudioMixer>().Sounds.Played += sound => m_heard.Add(sound.Name);
        game.Tap("Stage 2");
        Assert.Equal(["error"], m_heard);
    }

    [Fact]
    public void WhatStandsInTheWorldIsHeardFromItsPlace()
    {
        m_game.Scenes.Active.Add(new Node().With(new Camera()));
        var (left, right) = EarsFor(new Vector2(9, 0));
        Assert.True(right > 2 * left);

        var (_, beyond) = EarsFor(new Vector2(12, 0));
        Assert.True(beyond < right / 2);
        (left, right) = EarsFor(null);
        Assert.Equal(left, right, 0.01f);
    }

    [Fact]
    public void ABankThatCannotBeReadIsOneLineInTheLog()
    {
        m_game.Dispose();
        (m_game, m_audio) = Start("nowhere");

        Ask("play_ui_click", "play_gold_earn");
        Assert.Empty(m_heard);
        Assert.Contains("no sounds", Assert.Single(m_log).Message);
    }

    [Fact]
    public void TheCampaignsMusicPlaysUntilThePlayerSwitchesMusicOff()
    {
        using var game = GameDriver.Loaded();
        game.Wait(2);
        Assert.True(PeakOfNextSecond(game) > 0.05f);

        game.Resolve<AudioManager>().SetMusicVolume(0);
        game.Step();
        PeakOfNextSecond(game);
        Assert.Equal(0, PeakOfNextSecond(game));
    }

    [Fact]
    public void TheSwitchesOfTheResortWork()
    {
        using var game = GameDriver.InResort();
        game.Runtime.Get<AudioMixer>().Sounds.Played += sound => m_heard.Add(sound.Name);
        game.Wait(2);
        Assert.Equal(0, PeakOfNextSecond(game));

        game.Tap("Settings");
        game.Wait(1);
        game.Tap("Music");
        game.Wait(1);
        Assert.True(PeakOfNextSecond(game) > 0.02f);
        game.Tap("Music");
        game.Wait(1);
        PeakOfNextSecond(game);
        Assert.Equal(0, PeakOfNextSecond(game));

        game.Tap("Sounds");
        m_heard.Clear();
        game.Tap("Music");
        Assert.Empty(m_heard);
        game.Tap("Sounds");
        Assert.Equal(["click"], m_heard);
    }

    private static float PeakOfNextSecond(GameDriver game)
    {
        var samples = new float[Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS];
        game.Runtime.Get<AudioMixer>().AddMusicTo(samples);
        return samples.Max(MathF.Abs);
    }

    /// <summary>The peak that each ear hears of a ship's horn.</summary>
    private (float Left, float Right) EarsFor(Vector2? place)
    {
        var source = place is { } position ? new Node { Position = position } : null;
        if (source is not null)
            m_game.Scenes.Active.Add(source);
        m_audio.PostEvent(new AudioEvent("play_cargo_ship_going"), source);
        m_game.Step(4);

        var samples = new float[Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS * 4];
        m_game.Get<AudioMixer>().Sounds.AddTo(samples);
        return (Peak(0), Peak(1));

        float Peak(int ear) => samples.Where((_, index) => index % Synthesiser.CHANNELS == ear).Max(MathF.Abs);
    }

    private (Runtime, AudioManager) Start(string contentFolder)
    {
        var game = new Runtime(new HostServices { ContentFolder = contentFolder, WriteLog = m_log.Add });
        game.Get<AudioMixer>().Sounds.Played += sound => m_heard.Add(sound.Name);
        var audio = new AudioManager();
        game.Scenes.Active.Add(new Node().With(audio));
        return (game, audio);
    }

    private void Ask(params string[] events)
    {
        foreach (var name in events)
            m_audio.PostEvent(new AudioEvent(name));
        m_game.Step(1 / 60.0);
    }
}
