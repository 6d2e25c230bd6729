using System.Collections.Concurrent;

namespace Solmira.Engine.Audio;

/// <summary>Plays short sounds over each other, on voices and a room that they share.</summary>
public sealed class SoundPlayer
{
    private const int BLOCK_FRAMES = 64;
    private const int MAX_VOICES = 48;
    private const int MAX_WAITING = 16;
    private const int STALE_MILLISECONDS = 300;
    private const double ROOM_SECONDS = 2;

    private readonly ConcurrentQueue<Request> m_waiting = [];
    private readonly Voice[] m_voices = [.. Enumerable.Range(0, MAX_VOICES).Select(_ => new Voice())];
    private readonly Reverb m_reverb = new() { Wet = 0.1f };
    private readonly List<Note> m_notes = [];
    private double m_time;
    private double m_silentFrom;

    /// <param name="pitch">A multiple of the written pitch.</param>
    public void Play(Sound sound, float gain = 1, float pitch = 1, float pan = 0)
    {
        if (m_waiting.Count < MAX_WAITING)
            m_waiting.Enqueue(new Request(sound, gain, pitch, pan, Environment.TickCount64));
    }

    /// <summary>Adds the next stretch to interleaved stereo samples.</summary>
    public void AddTo(Span<float> stereo, float gain = 1)
    {
        while (m_waiting.TryDequeue(out var asked))
        {
            // Whatever was asked while the device slept would come all at once.
            if (Environment.TickCount64 - asked.Time < STALE_MILLISECONDS)
                Schedule(asked);
        }
        Span<float> buffer = stackalloc float[BLOCK_FRAMES * Synthesiser.CHANNELS];
        for (var offset = 0; offset < stereo.Length; offset += buffer.Length)
        {
            var block = buffer[..Math.Min(buffer.Length, stereo.Length - offset)];
            if (m_time > m_silentFrom)
                return;
            Render(block);
            for (var i = 0; i < block.Length; i++)
                stereo[offset + i] += block[i] * gain;
        }
    }

    private void Schedule(Request asked)
    {
        foreach (var note in asked.Sound.Notes)
        {
            m_notes.Add(
                note with
                {
                    Start = m_time + note.Start,
                    Pitch = note.Pitch * asked.Pitch,
                    Gain = note.Gain * asked.Gain,
                    Pan = Math.Clamp(note.Pan + asked.Pan, -1, 1),
                }
            );
            m_silentFrom = Math.Max(m_silentFrom, m_time + note.Start + note.Length + ROOM_SECONDS);
        }
    }

    private void Render(Span<float> block)
    {
        for (var i = m_notes.Count - 1; i >= 0; i--)
        {
            if (m_notes[i].Start > m_time)
                continue;
            Array.Find(m_voices, static voice => !voice.IsSounding)?.Start(m_notes[i]);
            m_notes.RemoveAt(i);
        }
        block.Clear();
        foreach (var voice in m_voices)
        {
            if (voice.IsSounding)
                voice.AddTo(block);
        }
        m_reverb.Apply(block);
        m_time += (double)block.Length / Synthesiser.CHANNELS / Synthesiser.SAMPLE_RATE;
    }

    private readonly record struct Request(Sound Sound, float Gain, float Pitch, float Pan, long Time);
}
