using System.Runtime.InteropServices;
using SDL;
using Solmira.Engine.Audio;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>
/// Plays a mixer on the default sound device, if there is one. A thread of its own keeps the device supplied: with music
/// far ahead, so that a garbage collection is not heard, and with effects only as far as a click may come late, unless
/// the machine is too busy for that.
/// </summary>
internal sealed unsafe class Speaker : IDisposable
{
    private const string DEVICE_FRAMES = "512";
    private const int EFFECTS_AHEAD = 768;
    private const int BUSY_EFFECTS_AHEAD = 3072;
    private const int MORE_WHEN_DRY = 512;
    private const int MUSIC_AHEAD = Synthesiser.SAMPLE_RATE / 4;
    private const int CHUNK_FRAMES = 512;
    private const int FRAME_BYTES = Synthesiser.CHANNELS * sizeof(float);
    private const uint NAP_MILLISECONDS = 4;
    private const uint FADE_MILLISECONDS = 100;

    private readonly SDL_AudioDeviceID m_device;
    private readonly Supply[] m_supplies = [];
    private readonly Thread? m_thread;
    private volatile bool m_isClosing;

    public Speaker(AudioMixer mixer)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, DEVICE_FRAMES);
        HushAlsa();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return;
        m_device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (!IsOpen)
            return;
        m_supplies =
        [
            new Supply(m_device, MUSIC_AHEAD, MUSIC_AHEAD, mixer.AddMusicTo),
            new Supply(m_device, EFFECTS_AHEAD, BUSY_EFFECTS_AHEAD, mixer.Sounds.AddTo),
        ];
        m_thread = new Thread(KeepSupplied) { IsBackground = true, Name = nameof(Speaker) };
        m_thread.Start();
    }

    private delegate void Source(Span<float> stereo);

    public bool IsOpen => m_device != 0;

    public void Dispose()
    {
        if (!IsOpen)
            return;
        // Cut off, the music would end in a click.
        for (var left = FADE_MILLISECONDS; left > 0; left -= NAP_MILLISECONDS)
        {
            SDL_SetAudioDeviceGain(m_device, (float)left / FADE_MILLISECONDS);
            SDL_Delay(NAP_MILLISECONDS);
        }
        m_isClosing = true;
        m_thread?.Join();
        foreach (var supply in m_supplies)
            supply.Dispose();
        SDL_CloseAudioDevice(m_device);
    }

    /// <summary>Without a sound card, ALSA would fill the terminal with complaints that look like a crash.</summary>
    private static void HushAlsa()
    {
        if (
            NativeLibrary.TryLoad("libasound.so.2", out var alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler)
        )
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&Ignore);

        [UnmanagedCallersOnly]
        static void Ignore() { }
    }

    private void KeepSupplied()
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_HIGH);
        while (!m_isClosing)
        {
            foreach (var supply in m_supplies)
                supply.TopUp();
            SDL_Delay(NAP_MILLISECONDS);
        }
    }

    /// <summary>Samples that lie ready for the device. When they run out, more are kept ready for a while.</summary>
    private sealed class Supply : IDisposable
    {
        private readonly SDL_AudioStream* m_stream;
        private readonly int m_least;
        private readonly int m_most;
        private readonly Source m_source;
        private int m_ahead;

        public Supply(SDL_AudioDeviceID device, int least, int most, Source source)
        {
            var format = new SDL_AudioSpec
            {
                format = SDL_AudioFormat.SDL_AUDIO_F32LE,
                channels = Synthesiser.CHANNELS,
                freq = Synthesiser.SAMPLE_RATE,
            };
            (m_least, m_most, m_ahead, m_source) = (least, most, least, source);
            m_stream = SDL_CreateAudioStream(&format, null);
            SDL_BindAudioStream(device, m_stream);
        }

        public void TopUp()
        {
            Span<float> buffer = stackalloc float[CHUNK_FRAMES * Synthesiser.CHANNELS];
            var ready = SDL_GetAudioStreamQueued(m_stream) / FRAME_BYTES;
            m_ahead = ready == 0 ? Math.Min(m_ahead + MORE_WHEN_DRY, m_most) : Math.Max(m_ahead - 1, m_least);
            var missing = m_ahead - ready;
            for (; missing > 0; missing -= CHUNK_FRAMES)
            {
                var chunk = buffer[..(Math.Min(missing, CHUNK_FRAMES) * Synthesiser.CHANNELS)];
                chunk.Clear();
                m_source(chunk);
                fixed (float* samples = chunk)
                    SDL_PutAudioStreamData(m_stream, (nint)samples, chunk.Length * sizeof(float));
            }
        }

        public void Dispose() => SDL_DestroyAudioStream(m_stream);
    }
}
