namespace Solmira.Resort.World.Neighborhoods.Locking;

/// <summary>The bluish grey of whatever stands on locked land. It serves sprites and rigs alike.</summary>
internal static class LockLook
{
    /// <summary>The colour of a visual that <see cref="AlphaAsGray"/> shows grey; white shows it as it is.</summary>
    public static Color Locked => new(0, 1, 1, 1);

    /// <summary>Shared, so that all grey things are drawn in one batch. Never change it.</summary>
    public static Look AlphaAsGray { get; } = new() { ColorCode = ColorCode.RedIsSaturation };

    /// <summary>Greys the pictures of a tree, or gives them their colours back. Its balloons are left alone.</summary>
    public static void Paint(Node tree, bool isLocked)
    {
        foreach (var visual in tree.FindAll<Visual>(includeInactive: true))
            if (isLocked && visual.Node.FindInParents<Canvas>() is null)
                (visual.Look, visual.Color) = (AlphaAsGray, Locked.WithAlpha(visual.Alpha));
            else if (visual.Look is { ColorCode: ColorCode.RedIsSaturation })
                (visual.Look, visual.Color) = (null, Color.White.WithAlpha(visual.Alpha));
    }
}
