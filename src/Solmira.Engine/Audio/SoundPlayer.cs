using System.Collections.Concurrent;

namespace Solmira.Engine.Audio;

/// <summary>Plays short sounds over each other, in a room that they share.</summary>
public sealed class SoundPlayer(IClock clock)
{
    private const int MAX_VOICES = 48;
    private const int MAX_WAITING = 16;
    private const double STALE_SECONDS = 0.3;
    private const double ROOM_SECONDS = 2;

    private readonly ConcurrentQueue<Request> m_waiting = [];
    private readonly Band m_band = new(MAX_VOICES, wet: 0.1f);
    private readonly List<Note> m_notes = [];
    private double m_silentFrom;

    /// <summary>Raised for each sound, also on a machine without a sound device.</summary>
    public event Action<Sound>? Played;

    /// <param name="sound">What to play.</param>
    /// <param name="gain">A multiple of its written loudness.</param>
    /// <param name="pitch">A multiple of its written pitch.</param>
    /// <param name="pan">From -1 (left) to 1.</param>
    /// <param name="wait">So many seconds pass before it begins.</param>
    public void Play(Sound sound, float gain = 1, float pitch = 1, float pan = 0, double wait = 0)
    {
        Played?.Invoke(sound);
        if (m_waiting.Count < MAX_WAITING)
            m_waiting.Enqueue(new Request(sound, gain, pitch, pan, wait, clock.SecondsSinceStart));
    }

    /// <summary>Adds the next stretch to interleaved stereo samples.</summary>
    public void AddTo(Span<float> stereo)
    {
        while (m_waiting.TryDequeue(out var request))
        {
            // Whatever was asked while the device slept would come all at once.
            if (clock.SecondsSinceStart - request.Time < STALE_SECONDS)
                Schedule(request);
        }

        Span<float> buffer = stackalloc float[Band.BLOCK_SAMPLES];
        for (var offset = 0; offset < stereo.Length && m_band.Time < m_silentFrom; offset += buffer.Length)
        {
            var block = buffer[..Math.Min(buffer.Length, stereo.Length - offset)];
            StartDueNotes();
            m_band.Render(block);
            for (var i = 0; i < block.Length; i++)
                stereo[offset + i] += block[i];
        }
    }

    private void Schedule(in Request request)
    {
        foreach (var note in request.Sound.Notes)
        {
            var start = m_band.Time + request.Wait + note.Start;
            m_silentFrom = Math.Max(m_silentFrom, start + note.Length + ROOM_SECONDS);
            m_notes.Add(
                note with
                {
                    Start = start,
                    Pitch = note.Pitch * request.Pitch,
                    Gain = note.Gain * request.Gain,
                    Pan = Math.Clamp(note.Pan + request.Pan, -1, 1),
                }
            );
        }
    }

    private void StartDueNotes()
    {
        for (var i = m_notes.Count - 1; i >= 0; i--)
        {
            if (m_notes[i].Start > m_band.Time)
                continue;
            m_band.Play(m_notes[i]);
            m_notes.RemoveAt(i);
        }
    }

    private readonly record struct Request(Sound Sound, float Gain, float Pitch, float Pan, double Wait, double Time);
}
