using Solmira.Engine.Audio;

namespace Solmira.Lab.Sounds;

/// <summary>A sound file that any player opens.</summary>
internal static class Wave
{
    private const int HEADER_BYTES = 36;

    public static void Write(string path, float[] stereo)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = new BinaryWriter(File.Create(path));
        var bytes = stereo.Length * sizeof(short);
        file.Write("RIFF"u8);
        file.Write(HEADER_BYTES + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)Synthesiser.CHANNELS);
        file.Write(Synthesiser.SAMPLE_RATE);
        file.Write(Synthesiser.SAMPLE_RATE * Synthesiser.CHANNELS * sizeof(short));
        file.Write((short)(Synthesiser.CHANNELS * sizeof(short)));
        file.Write((short)(8 * sizeof(short)));
        file.Write("data"u8);
        file.Write(bytes);
        foreach (var sample in stereo)
            file.Write((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
    }
}
