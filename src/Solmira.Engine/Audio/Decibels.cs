namespace Solmira.Engine.Audio;

/// <summary>Levels, from <see cref="SILENT"/> to <see cref="FULL"/>.</summary>
public static class Decibels
{
    public const float SILENT = -80;
    public const float FULL = 0;

    public static float ToGain(float level) => level <= SILENT ? 0 : MathF.Pow(10, level / 20);
}
