using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Economy.SpeedUps;

/// <summary>Prices the skipping of a wait. The caller checks the purse and pays.</summary>
internal interface ISpeedUpManager
{
    void Initialize(IEnumerable<(Enum Type, ISpeedUpInfo Info)> infos);

    /// <summary>The number, or the word for "free".</summary>
    string GetDisplayableCost(int displayableCost);

    int Cost(Enum type, Duration duration);

    /// <summary>On the straight line between the two points around the duration; past the last point, its cost.</summary>
    int Cost(Duration duration, IReadOnlyList<ISpeedUpInfo> infos);

    /// <summary>Makes every price 0, for the length of a lesson's step.</summary>
    void SetSpeedUpFree();

    void ResetSpeedUpCostAsDefault();
}

internal sealed class SpeedUpManager : ISpeedUpManager
{
    private const string FREE_WORD_KEY = "word.free";

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly PlayerPersistence m_player = null!;

    private Dictionary<Enum, ISpeedUpInfo[]> m_infosByType = [];
    private int m_maxLevelToFreeSpeedUp;
    private bool m_isSpeedUpFree;

    public void Initialize(IEnumerable<(Enum Type, ISpeedUpInfo Info)> infos)
    {
        m_infosByType = infos
            .GroupBy(row => row.Type, row => row.Info)
            .ToDictionary(kind => kind.Key, kind => kind.ToArray());
        m_maxLevelToFreeSpeedUp = m_settings.Get("General", "max_level_to_free_speed_up", 0);
    }

    public string GetDisplayableCost(int displayableCost) =>
        displayableCost == 0 ? m_i18N.Get(FREE_WORD_KEY) : $"{displayableCost:N0}";

    public int Cost(Enum type, Duration duration) => Cost(duration, m_infosByType[type]);

    public int Cost(Duration duration, IReadOnlyList<ISpeedUpInfo> infos)
    {
        if (infos.Count == 0)
            throw new ArgumentException("Infos can't be empty");
        if (m_isSpeedUpFree || m_maxLevelToFreeSpeedUp >= m_player.CurrentPlayerLevel || duration.Seconds <= 0)
            return 0;

        ISpeedUpInfo[] points = [.. infos.OrderBy(info => info.Duration.Seconds)];
        for (var i = 1; i < points.Length; i++)
            if (duration.Seconds <= points[i].Duration.Seconds)
                return Between(points[i - 1], points[i], duration.Seconds);
        return points[^1].Cost;
    }

    public void SetSpeedUpFree() => m_isSpeedUpFree = true;

    public void ResetSpeedUpCostAsDefault() => m_isSpeedUpFree = false;

    private static int Between(ISpeedUpInfo low, ISpeedUpInfo high, double seconds)
    {
        var span = high.Duration.Seconds - low.Duration.Seconds;
        var rise = span == 0 ? 0 : (seconds - low.Duration.Seconds) * (high.Cost - low.Cost) / span;
        return Math.Max(0, (int)Math.Round(rise + low.Cost));
    }
}
