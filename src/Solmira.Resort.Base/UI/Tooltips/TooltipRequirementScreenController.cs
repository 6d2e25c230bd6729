using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.UI.Tooltips;

internal enum TooltipType
{
    /// <summary>All that a job consumes.</summary>
    OnlyRequirement,

    /// <summary>The first item that it consumes, beside the product.</summary>
    RequirementAndProduced,
}

/// <param name="ItemTransform">The pressed card.</param>
/// <param name="Requirements">What one job consumes, and what unlocks the product.</param>
/// <param name="Duration">Of one job, in seconds.</param>
/// <param name="ItemContainer">The scrolling list that holds the card, if any.</param>
internal sealed record TooltipRequirementData(
    Node ItemTransform,
    IReadOnlyList<Requirement> Requirements,
    string Title,
    int Duration,
    int QuantityInStorage,
    bool IsStrain,
    int ItemId,
    bool CanFollowItem,
    Node? ItemContainer,
    TooltipType Type,
    float DelayToShow
);

internal sealed class TooltipRequirementScreenController(
    TooltipRequirementData data,
    [Inject(ScreenModuleInstaller.CANVAS_ROOT)] Node canvas
) : IScreenController
{
    private const float EDGE_MARGIN = 16;
    private const float TALL_BUBBLE = 330;

    public TooltipRequirementData Data => data;

    /// <summary>The card's middle, from the canvas's.</summary>
    public Vector2 CardPosition => OnCanvas(data.ItemTransform, data.ItemTransform.CenterOnWorld());

    /// <summary>Whether the card has scrolled out over the top of its list.</summary>
    public bool IsOutOfArea =>
        data.ItemContainer is { } list
        && CardPosition.Y > OnCanvas(list, list.Position).Y + list.Size.Y * (list.Pivot.Y > 0.45f ? 0.5f : 1);

    /// <summary>Where the bubble's middle goes: above the card if there is room, or else below, and never off the canvas.</summary>
    public Vector2 GetPosition(Node bubble)
    {
        var (size, card) = (bubble.Size, CardPosition + canvas.Size / 2);
        var rise = size.Y * (1.55f - 0.65f * MathX.Clamp01(size.Y / TALL_BUBBLE));
        var cardHeight = data.ItemTransform.Size.Y;
        var fitsAbove = card.Y + 0.75f * size.Y > 0 && card.Y + 1.25f * size.Y < canvas.Size.Y;
        var offset = new Vector2(
            card.X + size.X > 0 && card.X + size.X < canvas.Size.X ? 0 : -size.X / 2,
            fitsAbove ? rise : MathF.Min(rise - size.Y - cardHeight, -(size.Y + cardHeight) / 2 - EDGE_MARGIN)
        );
        var reach = (canvas.Size - size) / 2 - new Vector2(EDGE_MARGIN);
        return Vector2.Clamp(CardPosition + offset, -reach, reach);
    }

    private Vector2 OnCanvas(Node node, Vector2 point) => canvas.ToLocal(Canvas.WorldToScreen(node, point));

    public sealed class Factory : TavishFactory<TooltipRequirementData, TooltipRequirementScreenController>;
}
