using Solmira.Engine.Audio;

namespace Solmira.Game.Tests.Core.Audio;

public sealed class SoundSwitchTests
{
    [Fact]
    public void TheCampaignsMusicPlaysUntilThePlayerSwitchesMusicOff()
    {
        using var game = GameDriver.Loaded();
        game.Wait(2);
        Assert.True(PeakOfNextSecond(game) > 0.05f);

        FennickPlayerPrefs.Set("music_volume", 0f);
        game.Step();
        PeakOfNextSecond(game);
        Assert.Equal(0, PeakOfNextSecond(game));
    }

    [Fact]
    public void TheResortStartsWithSoundsAndWithoutMusic()
    {
        using var game = GameDriver.InResort();
        game.Wait(2);
        PeakOfNextSecond(game);
        PeakOfNextSecond(game);
        PeakOfNextSecond(game);
        Assert.Equal(0, PeakOfNextSecond(game));

        game.Tap("Settings");
        Assert.True(PeakOfNextSecond(game) > 0.02f);

        game.Tap("Sounds");
        for (var i = 0; i < 4; i++)
            PeakOfNextSecond(game);
        game.Tap("Sounds");
        game.Tap("Sounds");
        game.Tap("Music");
        game.Wait(1);
        Assert.True(PeakOfNextSecond(game) > 0.02f);
        game.Tap("Music");
        game.Wait(0.1);
        for (var i = 0; i < 4; i++)
            PeakOfNextSecond(game);
        Assert.Equal(0, PeakOfNextSecond(game));
    }

    private static float PeakOfNextSecond(GameDriver game)
    {
        var samples = new float[Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS];
        game.Runtime.Get<AudioMixer>().Mix(samples);
        return samples.Max(MathF.Abs);
    }
}
