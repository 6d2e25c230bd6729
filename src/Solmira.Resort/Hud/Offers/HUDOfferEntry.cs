using Solmira.Common.Hud;
using Solmira.Common.UI.Raycasting;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Hud.Offers;

/// <summary>A medallion of the offers column over its time. While it is hidden its time stands still.</summary>
internal abstract class HUDOfferEntry : HUDBase
{
    public const float WIDTH = 156;
    public const float HEIGHT = 150;

    private Button m_button = null!;

    protected Image Icon { get; private set; } = null!;
    protected Countdown Timer { get; private set; } = null!;

    public void StopTimer() => Timer.Show(TimeSpan.Zero);

    public abstract void OnOpenButtonClicked();

    /// <param name="icon">Its picture.</param>
    /// <param name="over">What lies on the medallion.</param>
    protected Node Build(string name, string icon, params ReadOnlySpan<Node> over)
    {
        var face = Kit.Stack([
            Kit.Picture("resort/hud/medallion"),
            Kit.Icon(icon, out var image, 84).Pinned(Anchor.Center, 0, 5),
            Kit.Stack(Kit.Text(Theme.Small, out var time))
                .On("kit/tag")
                .Padded(14, 0)
                .Tall(40)
                .AtLeast(116)
                .Pinned(Anchor.Bottom)
                .With(Timer = new Countdown { m_text = time }),
            .. over,
        ]);
        Icon = image;
        var node = Kit.Stack(Kit.Tappable(out m_button, face).Named(name).With(new PaleWhileLocked()))
            .Padded(new Edges(Bottom: 16))
            .Sized(WIDTH, HEIGHT)
            .AsWidget("Entry", this);
        Invisible();
        return node;
    }

    protected override void OnCreate()
    {
        m_button.Clicked += OnOpenButtonClicked;
        Timer.Finished += OnTimeUp;
    }

    protected abstract void OnTimeUp();
}
