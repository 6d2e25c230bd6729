using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>
/// The moment after a deal: the goods hop over the counter, the visitor claps and says thanks, and the pay flies
/// home. It is only a show, played with copies over a screen that already holds the next deal.
/// </summary>
internal sealed class DealCelebration : Component
{
    public const float SECONDS = 1.2f;

    /// <summary>What shows the next deal, and so keeps out of sight meanwhile.</summary>
    internal required CanvasGroup[] m_nextDeal;
    internal required CanvasGroup m_buttons;
    internal required Node m_stage;
    internal required Node m_thanks;
    internal required Label m_thanksText;
    internal required RewardList m_paid;
    internal required Harvest m_harvest;

    [Inject]
    private readonly I18N m_i18N = null!;

    private Tween? m_ending;

    /// <summary>The next deal has come into sight.</summary>
    public event Action? Ended;

    /// <param name="visitor">A figure of the one who is served; it is destroyed afterwards.</param>
    /// <param name="goods">The pictures in the baskets.</param>
    /// <param name="paid">What the player gets.</param>
    /// <param name="card">The deal's card on the board.</param>
    public void Play(TradingPostVisitor visitor, IEnumerable<Image> goods, List<Reward> paid, Node card)
    {
        Node.DestroyChildren();
        visitor.Cheer();
        var hands = visitor.Node.Position - new Vector2(0, 110 * Canvas.ScreenScale);
        foreach (var (place, picture) in goods.Index())
            Toss(picture, hands, delay: 0.08f * place);
        TearOff(card);

        m_thanksText.Text = m_i18N.GetAny($"screen.trading_post.thanks_{visitor.ID}");
        m_paid.Show(paid, hasX: false);
        m_thanks.SetActive(true);
        m_thanks.Bump();
        Layout.Rebuild(m_thanks);
        m_harvest.Celebrate(paid, m_paid.Node.Position);

        HoldBackNextDeal(true);
        m_ending = Tween.After(SECONDS, End).Unscaled().For(this);
    }

    /// <summary>Cuts it short, if it runs. What is in the air flies on.</summary>
    public void End()
    {
        if (m_ending is null)
            return;
        m_ending.Kill();
        m_ending = null;
        m_stage.DestroyChildren();
        m_thanks.SetActive(false);
        HoldBackNextDeal(false);
        Ended?.Invoke();
    }

    protected override void OnDisable()
    {
        End();
        Node.DestroyChildren();
    }

    // The buttons rest too, so that a double click cannot complete a deal that the player has not seen.
    private void HoldBackNextDeal(bool isHeld)
    {
        foreach (var group in m_nextDeal)
            (group.Alpha, group.BlocksPointer) = (isHeld ? 0 : 1, !isHeld);
        m_buttons.Interactable = !isHeld;
    }

    private Node Copy(Node picture, Vector2 position)
    {
        Node.Add(picture.Pinned(Anchor.Center));
        Layout.Rebuild(Node);
        picture.Position = position;
        return picture;
    }

    private void Toss(Image goods, Vector2 to, float delay)
    {
        var icon = Copy(Kit.Icon(out var image, 120), goods.Node.Position);
        image.Sprite = goods.Sprite;
        var top = (icon.Position + to) / 2 + new Vector2(0, 110 * Canvas.ScreenScale);
        Tween
            .Sequence(
                Tween.Wait(delay),
                icon.TweenPath([top, to], 0.45f).Ease(Ease.InOutSine),
                icon.TweenScale(0, 0.1f)
            )
            .Unscaled()
            .For(icon);
    }

    private void TearOff(Node card)
    {
        var sheet = Copy(PostKit.Prop("card-done", out var image), card.Position);
        Tween
            .Sequence(
                sheet.TweenScale(1.08f, 0.2f).From(1.35f).Ease(Ease.OutBack),
                Tween.Wait(0.45f),
                Tween.Together(
                    sheet.TweenPositionY(card.Position.Y - 260 * Canvas.ScreenScale, 0.4f).Ease(Ease.InQuad),
                    sheet.TweenRotation(-24, 0.4f),
                    image.TweenAlpha(0, 0.4f).Ease(Ease.InQuad)
                )
            )
            .Unscaled()
            .For(sheet);
    }
}
