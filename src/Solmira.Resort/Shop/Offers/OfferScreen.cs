using Solmira.Resort.Shop.Store;

namespace Solmira.Resort.Shop.Offers;

/// <summary>The screen of something that is on sale for a time. It closes when that is up.</summary>
internal abstract class OfferScreen<T> : UIScreen<T>
    where T : class, IScreenController
{
    protected const string ART = "resort/places/offers/";

    internal required Label m_timerText;

    [Inject]
    private readonly ITimeManager m_timeManager = null!;

    private long? m_shownSeconds;

    /// <summary>Null for never.</summary>
    protected abstract DateTime? EndDate { get; }

    protected static Node Timer(out Label text) =>
        Kit.Pill(Kit.Icon("clock", 54), Kit.Caption(out text)).Named("Timer").Padded(new Edges(10, 4, 26, 4));

    protected static Node PretendNotice(float x) => StoreAssets.PretendNotice().Pinned(Anchor.Center, x, -492);

    protected virtual string WordTimeLeft(string time) => time;

    protected override void OnEnable()
    {
        m_shownSeconds = null;
        WriteTimeLeft();
    }

    protected override void OnUpdate()
    {
        WriteTimeLeft();
        if (m_shownSeconds <= 0)
            Hide();
    }

    private void WriteTimeLeft()
    {
        if (EndDate is not { } end)
            return;
        var seconds = (long)Math.Ceiling((end - m_timeManager.UtcNow).TotalSeconds);
        if (seconds == m_shownSeconds)
            return;
        m_shownSeconds = seconds;
        m_timerText.Text = seconds > 0 ? WordTimeLeft(TimeSpan.FromSeconds(seconds).FormatTimeWithZeros()) : "";
    }
}
