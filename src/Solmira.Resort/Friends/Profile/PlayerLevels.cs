using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Friends.Profile;

/// <summary>Anybody's level beside the badge of their resort.</summary>
internal sealed record PlayerLevels(Label Level, ResortLevelBadge Badge)
{
    public static Node Template(out PlayerLevels levels, float size)
    {
        var row = Kit.Row(
            LevelSign.Template(out var level, size * 0.92f),
            ResortLevelBadge.Template(out var badge, size * 0.92f)
        );
        levels = new(level, badge);
        return row.Named("Levels").Gap(size / 12);
    }

    public void Show(int level, int resortLevel)
    {
        Level.Text = $"{level}";
        Badge.SetRequiredBadgeData(Math.Max(1, resortLevel));
    }
}
