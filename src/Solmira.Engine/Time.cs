namespace Solmira.Engine;

/// <summary>The clocks of the current game, in seconds.</summary>
public static class Time
{
    /// <summary>The scaled time between two fixed steps.</summary>
    public const float FIXED_DELTA = (float)FrameTime.FIXED_STEP;

    /// <summary>Scaled game time.</summary>
    public static double Now => Frame.Now;
    public static double UnscaledNow => Frame.UnscaledNow;

    /// <summary>The scaled length of this frame, or <see cref="FIXED_DELTA"/> during a fixed step.</summary>
    public static float Delta => Frame.InFixedStep ? FIXED_DELTA : Frame.Delta;
    public static float UnscaledDelta => Frame.UnscaledDelta;

    /// <summary>How far this frame lies between the last fixed step and the next, from 0 to 1.</summary>
    public static float FixedProgress => (float)(Frame.Unstepped / FrameTime.FIXED_STEP);

    /// <summary>Unlike <see cref="UnscaledNow"/>, counts stalls and machine sleep in full.</summary>
    public static double RealSinceStart => Runtime.Current.Host.Clock.SecondsSinceStart;

    /// <summary>The device's own date and time, which the player can set.</summary>
    public static DateTime DeviceUtcNow => Runtime.Current.Host.Clock.UtcNow;
    public static DateTime DeviceLocalNow =>
        TimeZoneInfo.ConvertTimeFromUtc(DeviceUtcNow, Runtime.Current.Host.TimeZone);
    public static long FrameCount => Frame.Count;

    /// <summary>The speed of game time from the next frame on; 0 stops it.</summary>
    public static float Scale
    {
        get => Frame.Scale;
        set => Frame.Scale = Math.Max(0, value);
    }

    private static FrameTime Frame => Runtime.Current.FrameTime;
}

internal sealed class FrameTime
{
    public const double FIXED_STEP = 0.02;

    // After a stall the game slows down for a moment instead of jumping ahead.
    private const double LONGEST_FRAME = 1 / 3.0;

    public double Now { get; private set; }
    public double UnscaledNow { get; private set; }
    public double Unstepped { get; private set; }
    public float Delta { get; private set; }
    public float UnscaledDelta { get; private set; }
    public long Count { get; private set; }
    public bool InFixedStep { get; private set; }
    public float Scale { get; set; } = 1;

    public void Advance(double realSeconds)
    {
        var unscaled = Math.Clamp(realSeconds, 0, LONGEST_FRAME);
        var scaled = unscaled * Scale;
        UnscaledNow += unscaled;
        Now += scaled;
        Unstepped += scaled;
        UnscaledDelta = (float)unscaled;
        Delta = (float)scaled;
        Count++;
    }

    public bool NextFixedStep()
    {
        InFixedStep = Unstepped >= FIXED_STEP;
        if (InFixedStep)
            Unstepped -= FIXED_STEP;
        return InFixedStep;
    }
}
