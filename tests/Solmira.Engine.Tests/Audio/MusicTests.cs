using Solmira.Engine.Audio;

namespace Solmira.Engine.Tests.Audio;

public sealed class MusicTests
{
    private const int SAMPLES_PER_SECOND = Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS;

    private static readonly string s_content = ContentFolder.Find();

    [Theory]
    [InlineData("menu")]
    [InlineData("battle")]
    [InlineData("boss")]
    [InlineData("resort")]
    public void ALoopNeitherClipsNorDropsOutNorClicksWhereItStartsAgain(string name)
    {
        var score = new AudioClip(name).Read(s_content);
        var samples = new float[((int)score.Length + 2) * SAMPLES_PER_SECOND];
        new Synthesiser(score).AddTo(samples);

        Assert.InRange(Peak(samples), 0.3f, 0.9f);
        Assert.All(samples.Chunk(SAMPLES_PER_SECOND / 4), stretch => Assert.True(Peak(stretch) > 0.02f));
        var seam = (int)(score.Length * SAMPLES_PER_SECOND);
        Assert.True(SteepestStep(samples[(seam - 400)..(seam + 400)]) < SteepestStep(samples[..(seam - 400)]));
    }

    [Fact]
    public void NotesTakeTheirPitchFromTheChordAndTheirLengthFromTheSteps()
    {
        var score = Score.Parse(
            """
            { "tempo": 60, "chords": { "A": "A2 E3", "Bb": "Bb2 F3" }, "progression": ["A Bb", "A"],
              "tracks": [{ "voice": "bass", "to": 1, "bars": ["1 - 1' ."] },
                         { "voice": "flute", "from": 2, "bars": [". A4+C#5"] }] }
            """
        );

        Assert.Equal(8, score.Length);
        Assert.Equal(
            [(0, 2, 110), (2, 1, 117), (6, 2, 440), (6, 2, 554)],
            score.Notes.Select(note => ((int)note.Start, (int)note.Length, (int)MathF.Round(note.Pitch)))
        );
    }

    [Fact]
    public void TheMixerFollowsItsLevelAndFallsSilentWithItsSource()
    {
        var full = PeakOfMenuMusic((_, _) => { });

        Assert.Equal(full / 10, PeakOfMenuMusic((mixer, _) => mixer.VolumeMaster = -20), 0.001f);
        Assert.Equal(full, PeakOfMenuMusic((mixer, _) => mixer.VolumeMaster = 12));
        Assert.Equal(0, PeakOfMenuMusic((mixer, _) => mixer.VolumeMaster = -80));
        Assert.Equal(0, PeakOfMenuMusic((_, source) => source.Node.SetActive(false)));
    }

    [Fact]
    public void MusicThatIsClosedFadesAndIsThenGone()
    {
        using var game = new Runtime(new HostServices { ContentFolder = s_content });
        var source = Play(game, "menu");
        var playing = NextSecond(game);
        source.Stop();
        var fading = NextSecond(game);

        Assert.True(SteepestStep([.. playing[^400..], .. fading]) <= SteepestStep(playing));
        Assert.Equal(0, Peak(NextSecond(game)));
    }

    [Fact]
    public void APieceRestsAfterItsRounds()
    {
        var score = Score.Parse(
            """
            { "tempo": 240, "rounds": 2, "rest": 3, "chords": {}, "progression": ["C"],
              "tracks": [{ "voice": "clave", "bars": ["C4 . . ."] }] }
            """
        );
        var samples = new float[7 * SAMPLES_PER_SECOND];
        new Synthesiser(score).AddTo(samples);

        Assert.Equal(
            [true, true, false, false, false, true, true],
            samples.Chunk(SAMPLES_PER_SECOND).Select(second => Peak(second) > 0.1f)
        );
    }

    [Fact]
    public void MissingMusicIsSilentAndLoggedOnce()
    {
        List<LogEntry> log = [];
        using var game = new Runtime(new HostServices { ContentFolder = s_content, WriteLog = log.Add });
        Play(game, "nothing");

        Assert.Equal(0, PeakOfNextSecond(game) + PeakOfNextSecond(game));
        game.Step(0.1);
        Assert.Contains("nothing", Assert.Single(log).Message);
    }

    private static float PeakOfMenuMusic(Action<AudioMixer, AudioSource> change)
    {
        using var game = new Runtime(new HostServices { ContentFolder = s_content });
        change(game.Get<AudioMixer>(), Play(game, "menu"));
        return PeakOfNextSecond(game);
    }

    private static AudioSource Play(Runtime game, string name)
    {
        var source = new AudioSource { Clip = new AudioClip(name) };
        game.Scenes.Active.Add(new Node().With(source));
        source.Play();
        return source;
    }

    private static float PeakOfNextSecond(Runtime game) => Peak(NextSecond(game));

    private static float[] NextSecond(Runtime game)
    {
        var samples = new float[SAMPLES_PER_SECOND];
        game.Get<AudioMixer>().AddMusicTo(samples);
        return samples;
    }

    private static float Peak(float[] samples) => samples.Max(Math.Abs);

    private static float SteepestStep(float[] stereo) => stereo.Zip(stereo.Skip(2), (a, b) => Math.Abs(a - b)).Max();
}
