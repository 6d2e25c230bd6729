namespace Solmira.Common.UI;

/// <summary>The look of a hero's card: a portrait on rays, in the frame of its grade, with name, marks and cost.</summary>
public sealed class CardFace : Component
{
    public required Image Rays { get; init; }
    public required Image Frame { get; init; }

    /// <summary>Rises above the card of a legendary hero.</summary>
    public required Image Crown { get; init; }

    /// <summary>Fills a masked window of 148x156.</summary>
    public required Image Portrait { get; init; }
    public required Label Name { get; init; }

    /// <summary>Stars, unless told otherwise.</summary>
    public required MarkRow Marks { get; init; }

    /// <summary>Holds the drop of mana and the cost on it.</summary>
    public required Node Price { get; init; }
    public required Image Drop { get; init; }
    public required Label Cost { get; init; }

    public static Node Template()
    {
        var card = Kit.Stack(
            Kit.Stack(Kit.Picture("kit/rays-common", out var rays), Kit.Picture(out var portrait).Fill())
                .Named("Window")
                .With(new Mask { CornerRadius = 14 })
                .Anchored(Anchor.Top, 10),
            Kit.Picture("kit/card-crown", out var crown).Pinned(Anchor.Top, 0, 12),
            Kit.Picture("kit/card-common", out var frame).Pinned(Anchor.Center),
            Kit.Text(Theme.Small, out var name).Wide(152).Pinned(Anchor.Bottom, 0, 28),
            Kit.Marks(5, out var marks, 40).Gap(-11).Pinned(Anchor.Bottom, 0, 60),
            Kit.Stack(Kit.Icon("mana", out var drop, 68), Kit.Caption(out var cost).Pinned(Anchor.Center, 0, -6))
                .Pinned(Anchor.TopLeft, 16, -12)
                .Hidden()
                .Out(out var price)
        );
        portrait.Mode = ImageMode.Cover;
        marks.ShowsUnlit = false;
        marks.Value = 0;
        crown.Enabled = false;
        return card.Named("Card")
            .Sized(168, 216)
            .With(
                new CardFace
                {
                    Rays = rays,
                    Frame = frame,
                    Crown = crown,
                    Portrait = portrait,
                    Name = name,
                    Marks = marks,
                    Price = price,
                    Drop = drop,
                    Cost = cost,
                }
            );
    }

    public void Show(Sprite? portrait, string name, Grade grade)
    {
        Portrait.Sprite = portrait;
        Name.Text = name;
        Rays.Sprite = Theme.Piece("rays", grade);
        Frame.Sprite = Theme.Piece("card", grade);
        Crown.Enabled = grade == Grade.Legendary;
    }

    /// <summary>Null hides the drop.</summary>
    public void ShowCost(int? cost)
    {
        Price.SetActive(cost is not null);
        Cost.SetNumber(cost ?? 0);
    }
}
