namespace Solmira.Resort.Economy.Levels;

/// <summary>A player's level on its plate. Experience wears the same plate with its own letters.</summary>
internal static class LevelSign
{
    private const float SMALLEST_NUMBER = 22;

    public static Node Template(out Label level, float size) =>
        Kit.Stack(
                Kit.Icon("resort/icons/level", size),
                Kit.Text(Theme.Caption with { Size = MathF.Max(SMALLEST_NUMBER, size * 0.37f) }, out level)
                    .Pinned(Anchor.Center, 0, size * 0.02f)
            )
            .Named("LevelSign");
}
