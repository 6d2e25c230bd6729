using System.Runtime.InteropServices;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>The memory that Skia takes from the C library.</summary>
internal static partial class NativeHeap
{
    private const string GNU = "libc.so.6";

    /// <summary>Gives back what has been freed since many pictures were prepared. GNU's library would keep most of it.</summary>
    public static void Trim()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad(GNU, out _))
            Trim(0);
    }

    [LibraryImport(GNU, EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}
