/*
 * Measures seconds since this object was made, by a clock that goes on through the machine's
 * sleep, and passes on the system's UTC time.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Solmira.Desktop;

/// <summary>The machine's clock.</summary>
internal sealed partial class SystemClock : IClock
{
    // The clocks that count through sleep. Stopwatch does so only on Windows.
    private const int LINUX_BOOTTIME = 7;
    private const int MACOS_MONOTONIC = 6;

    private readonly double m_start = Seconds();

    public DateTime UtcNow => DateTime.UtcNow;
    public double SecondsSinceStart => Seconds() - m_start;

    /// <summary>
    /// Windows, or a clock_gettime that returns anything but 0, falls through to Stopwatch.
    /// Otherwise 12 s and 500,000,000 ns give 12.5.
    /// </summary>
    private static double Seconds() =>
        !OperatingSystem.IsWindows()
        && GetTime(OperatingSystem.IsMacOS() ? MACOS_MONOTONIC : LINUX_BOOTTIME, out var time) == 0
            ? time.Seconds + time.Nanoseconds / 1e9
            : (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    private readonly record struct TimeSpec(nint Seconds, nint Nanoseconds);
}
