namespace Solmira.Common.UI;

/// <summary>A picture in the frame of its grade, with an amount or a word on a tag.</summary>
public sealed class ItemSlot : Component
{
    public required Image Frame { get; init; }
    public required Image Icon { get; init; }
    public required Label Amount { get; init; }
    public required Node AmountTag { get; init; }

    /// <summary>The frame's inside, which only portraits are cut to.</summary>
    public required Mask Window { get; init; }

    public static Node Template()
    {
        var window = new Mask { CornerRadius = 14, Enabled = false };
        return Kit.Stack(
                Kit.Stack(
                        Kit.Stack(Kit.Icon(out var icon, 84).Pinned(Anchor.Center, 0, 3))
                            .With(window)
                            .Sized(96, 92)
                            .Pinned(Anchor.Center, 0, 4)
                    )
                    .On("kit/item-common")
                    .Sized(120, 124)
                    .Out(out Image frame),
                Kit.Tag(out var amount).AtMost(124).Anchored(Anchor.Bottom).Out(out var tag)
            )
            .Named("Item")
            .Padded(new Edges(Bottom: 10))
            .With(
                new ItemSlot
                {
                    Frame = frame,
                    Icon = icon,
                    Amount = amount,
                    AmountTag = tag,
                    Window = window,
                }
            );
    }

    /// <summary>An empty amount hides the tag.</summary>
    public void Show(Sprite? icon, string amount, Grade grade)
    {
        Icon.Sprite = icon;
        Frame.Sprite = Theme.Piece("item", grade);
        Amount.Text = amount;
        AmountTag.SetActive(amount.Length > 0);
    }

    /// <summary>Lets a character's head fill the frame.</summary>
    public void ShowPortrait(Sprite? head)
    {
        Icon.Sprite = head;
        Icon.Mode = ImageMode.Cover;
        Icon.Node.Fill();
        Window.Enabled = true;
    }
}
