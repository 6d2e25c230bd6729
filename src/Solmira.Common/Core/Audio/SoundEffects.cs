using Solmira.Engine.Audio;

namespace Solmira.Common.Core.Audio;

/// <summary>
/// Chooses what is heard of all that a frame asks for: at most two sounds, those that matter most, and never a rattle.
/// </summary>
internal sealed class SoundEffects(SoundPlayer player)
{
    private const int MOST_A_FRAME = 2;
    private const int MOST_A_BURST = 4;
    private const double BURST_SECONDS = 0.15;
    private const double SHORTEST_GAP = 0.08;

    /// <summary>How late a climbing note may come to keep that gap, so that a sweep leaves none out.</summary>
    private const double LONGEST_WAIT = 0.07;
    private const double STREAK_SECONDS = 0.6;
    private const float SOFTER_EACH_TIME = -2;
    private const int MOST_TIMES_SOFTER = 3;

    /// <summary>The steps of the scale that a quick series climbs, in semitones.</summary>
    private static readonly int[] s_scale = [0, 2, 4, 7, 9, 12];

    private readonly List<Cue> m_cues = [];
    private readonly Dictionary<Sound, Streak> m_streaks = [];

    // When the last few began; the oldest is next to be replaced.
    private readonly double[] m_burst = [.. Enumerable.Repeat(double.NegativeInfinity, MOST_A_BURST)];
    private int m_oldest;
    private float m_stray;

    public void Ask(Sound sound, Hearing hearing) => m_cues.Add(new Cue(sound, hearing));

    /// <param name="gain">The player's volume, as a share.</param>
    public void PlayAsked(float gain)
    {
        if (m_cues.Count == 0)
            return;
        var (rank, left) = (0, gain > 0 ? MOST_A_FRAME : 0);
        foreach (var cue in m_cues)
            rank = Math.Max(rank, cue.Sound.Rank);
        foreach (var cue in m_cues)
        {
            if (left > 0 && cue.Sound.Rank == rank && TryPlay(cue, gain))
                left--;
        }
        m_cues.Clear();
    }

    private bool TryPlay(in Cue cue, float gain)
    {
        var (now, sound) = (Time.UnscaledNow, cue.Sound);
        var last = m_streaks.GetValueOrDefault(sound, new Streak(double.NegativeInfinity, 0));
        var wait = Math.Max(0, last.Time + SHORTEST_GAP - now);
        now += wait;
        if (wait > (sound.Climbs ? LONGEST_WAIT : 0) || now - BurstStart(sound.Rank) < BURST_SECONDS)
            return false;
        m_burst[m_oldest] = now;
        m_oldest = (m_oldest + 1) % MOST_A_BURST;
        var repeats = now - last.Time < STREAK_SECONDS ? last.Repeats + 1 : 0;
        m_streaks[sound] = new Streak(now, repeats);

        var semitones = Stray() * sound.Vary;
        if (sound.Climbs)
            semitones += s_scale[Math.Min(repeats, s_scale.Length - 1)];
        else
            gain *= Decibels.ToGain(SOFTER_EACH_TIME * Math.Min(repeats, MOST_TIMES_SOFTER));
        player.Play(sound, gain * cue.Hearing.Gain, MathF.Pow(2, semitones / 12), cue.Hearing.Pan, wait);
        return true;
    }

    /// <summary>When the last sounds began that may fall together. The least ones leave room for others.</summary>
    private double BurstStart(int rank) => m_burst[rank > 0 ? m_oldest : (m_oldest + MOST_A_BURST / 2) % MOST_A_BURST];

    /// <summary>From -1 to 1. The golden ratio keeps off its last steps, and the game's random numbers are left alone.</summary>
    private float Stray()
    {
        m_stray = (m_stray + 0.618034f) % 1;
        return m_stray * 2 - 1;
    }

    private readonly record struct Cue(Sound Sound, Hearing Hearing);

    private readonly record struct Streak(double Time, int Repeats);
}

/// <summary>How a sound reaches the player: how loud, and from which side (-1 is left).</summary>
internal readonly record struct Hearing(float Gain, float Pan)
{
    public static readonly Hearing Plain = new(1, 0);

    private const float FARTHEST_ASIDE = 0.6f;
    private const float LEVEL_BEYOND_SCREEN = -8;

    /// <summary>What stands in the world is heard from its place on the screen, and softer from beyond its edge.</summary>
    public static Hearing From(Node source)
    {
        if (Camera.Main is not { } camera || source.FindInParents<Canvas>() is not null)
            return Plain;
        var aside = camera.WorldToViewport(source.Position) * 2 - Vector2.One;
        var isBeyond = MathF.Max(MathF.Abs(aside.X), MathF.Abs(aside.Y)) > 1;
        return new Hearing(
            isBeyond ? Decibels.ToGain(LEVEL_BEYOND_SCREEN) : 1,
            Math.Clamp(aside.X, -1, 1) * FARTHEST_ASIDE
        );
    }
}
