using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Solmira.Engine.Audio;
using static SDL.SDL3;

namespace Solmira.Desktop;

/// <summary>Plays a mixer on the default sound device, if there is one.</summary>
internal sealed unsafe class Speaker : IDisposable
{
    private const int CHUNK_SAMPLES = 1024;
    private const int FRAME_BYTES = Synthesiser.CHANNELS * sizeof(float);
    private const int FADE_MILLISECONDS = 170;

    private readonly SDL_AudioStream* m_stream;
    private GCHandle<AudioMixer> m_mixer;

    public Speaker(AudioMixer mixer)
    {
        m_mixer = new GCHandle<AudioMixer>(mixer);

        // 12 ms, so that a click is heard when it is made.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "512");
        HushAlsa();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return;

        var format = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_F32LE,
            channels = Synthesiser.CHANNELS,
            freq = Synthesiser.SAMPLE_RATE,
        };
        m_stream = SDL_OpenAudioDeviceStream(
            SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK,
            &format,
            &Fill,
            GCHandle<AudioMixer>.ToIntPtr(m_mixer)
        );
        if (IsOpen)
            SDL_ResumeAudioStreamDevice(m_stream);
    }

    public bool IsOpen => m_stream is not null;

    public void Dispose()
    {
        if (IsOpen)
        {
            // Cut off, the music would end in a click.
            m_mixer.Target.IsMusicMuted = true;
            SDL_Delay(FADE_MILLISECONDS);
        }
        SDL_DestroyAudioStream(m_stream);
        m_mixer.Dispose();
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

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint mixer, SDL_AudioStream* stream, int bytesNeeded, int bytesInAll)
    {
        var samples = stackalloc float[CHUNK_SAMPLES];
        var missing = (bytesNeeded + FRAME_BYTES - 1) / FRAME_BYTES * Synthesiser.CHANNELS;
        while (missing > 0)
        {
            var chunk = new Span<float>(samples, Math.Min(CHUNK_SAMPLES, missing));
            GCHandle<AudioMixer>.FromIntPtr(mixer).Target.Mix(chunk);
            SDL_PutAudioStreamData(stream, (nint)samples, chunk.Length * sizeof(float));
            missing -= chunk.Length;
        }
    }
}
