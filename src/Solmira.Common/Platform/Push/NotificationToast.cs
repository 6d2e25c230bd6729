/*
 * Builds a card from a notification and moves it through one sequence: a slide to its resting
 * place, a wait and a slide out, after which the node is destroyed. Each call of Show makes its
 * own node and shares nothing with earlier ones. There is no queue, so notifications shown
 * together lie at the same place.
 */
namespace Solmira.Common.Platform.Push;

/// <summary>A notification that slides in at the top of the window, over everything, and takes no clicks.</summary>
internal static class NotificationToast
{
    /// <summary>
    /// Counts only the rest between the slides: a toast lasts 0.35 + 5 + 0.35 = 5.7 seconds in all.
    /// </summary>
    private const float SECONDS = 5;
    private const float SLIDE_SECONDS = 0.35f;
    private const float HIDDEN_Y = 240;

    public static void Show(LocalNotification notification)
    {
        var card = Card(notification).Anchored(Anchor.Top, -HIDDEN_Y);
        var toast = new Node(nameof(NotificationToast))
            .With(new Canvas { SortingLayer = SortingLayers.SYSTEM, SortingOrder = 200 })
            .Add(card);
        // Without a parent the toast belongs to no screen.
        toast.SetParent(null);
        Tween
            .Sequence(
                card.TweenAnchoredY(-Theme.MARGIN, SLIDE_SECONDS).Ease(Ease.OutBack),
                Tween.Wait(SECONDS),
                card.TweenAnchoredY(HIDDEN_Y, SLIDE_SECONDS).Ease(Ease.InQuad)
            )
            .Unscaled()
            .For(toast)
            .OnComplete(toast.Destroy);
    }

    private static Node Card(LocalNotification notification) =>
        Kit.Panel(
            Kit.Row(
                Kit.Stack(
                        Kit.Plate(notification.Color).Fill(),
                        Kit.Picture($"notifications/{notification.SmallIcon}").Sized(72)
                    )
                    .Sized(96),
                Kit.Column(
                        Kit.Verbatim(Theme.HeadingOnDark, notification.Title),
                        Kit.Text(Theme.BodyOnDark, out var text).Wrapped().AtMost(820).Saying(notification.Text)
                    )
                    .Aligned(Align.Start)
                    .Gap(Theme.SMALL_GAP)
            )
        );
}
