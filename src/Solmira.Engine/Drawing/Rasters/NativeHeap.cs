using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>The memory that Skia takes from the C library. GNU's keeps most of what is freed, unless it is told otherwise.</summary>
internal static partial class NativeHeap
{
    private const string GNU = "libc.so.6";
    private const int ARENA_MAX = -8;
    private const int SHARED_ARENAS = 2;
    private const int TRIM_THRESHOLD = -1;
    private const int MMAP_THRESHOLD = -3;

    // Smaller ones are painted anew all the time while the player zooms, which stutters if each is mapped by itself.
    private const int LARGE_BYTES = 4 << 20;

    // For the next of the smaller ones, at the heap's end.
    private const int KEPT_BYTES = 16 << 20;

    /// <summary>Gives back what has been freed since many pictures were prepared.</summary>
    public static void Trim()
    {
        if (IsGnu())
            _ = Trim(0);
    }

    /// <summary>
    /// Left to itself, each thread that has ever painted keeps an arena with room for its largest pictures. A thread never
    /// changes its arena, so this comes before there are others. And large pictures, which come and go, would leave holes
    /// that nothing else fills: mapped by themselves, they go back to the system at once. The room of smaller ones is kept for
    /// the next, as it would be if nothing were set here.
    /// </summary>
    [ModuleInitializer]
    internal static void Arrange()
    {
        if (!IsGnu())
            return;
        _ = SetOption(ARENA_MAX, SHARED_ARENAS);
        _ = SetOption(MMAP_THRESHOLD, LARGE_BYTES);
        _ = SetOption(TRIM_THRESHOLD, KEPT_BYTES);
    }

    private static bool IsGnu() => OperatingSystem.IsLinux() && NativeLibrary.TryLoad(GNU, out _);

    [LibraryImport(GNU, EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport(GNU, EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}
