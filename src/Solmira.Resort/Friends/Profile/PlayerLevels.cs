using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Friends.Profile;

/// <summary>Anybody's level on its star, beside the badge of their resort.</summary>
internal sealed record PlayerLevels(Label Level, ResortLevelBadge Badge)
{
    public static Node Template(out PlayerLevels levels, float size)
    {
        var row = Kit.Row(Star(out var level, size), ResortLevelBadge.Template(out var badge, size * 0.92f));
        levels = new(level, badge);
        return row.Named("Levels").Gap(size / 12);
    }

    public static Node Star(out Label level, float size) =>
        Kit.Stack(
            Kit.Icon("resort/icons/xp", size),
            Kit.Text(Theme.Caption with { Size = MathF.Max(24, size * 0.31f) }, out level)
                .Pinned(Anchor.Center, 0, -size * 0.03f)
        );

    public void Show(int level, int resortLevel)
    {
        Level.Text = $"{level}";
        Badge.SetRequiredBadgeData(Math.Max(1, resortLevel));
    }
}
