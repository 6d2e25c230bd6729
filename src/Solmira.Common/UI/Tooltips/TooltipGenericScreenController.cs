namespace Solmira.Common.UI.Tooltips;

/// <summary>Anything that a tooltip can explain, such as an item of the catalogue. Both texts are shown as they are.</summary>
public interface ITooltipSubject
{
    string Title { get; }
    string Description { get; }
}

/// <param name="ItemPosition">The screen point that the bubble rises from.</param>
/// <param name="Subject">What it explains.</param>
/// <param name="ItemTransform">The pressed element.</param>
/// <param name="Offset">Where the bubble stands from there; zero is just above.</param>
/// <param name="ItemContainer">The scrolling list that holds the element, if any.</param>
/// <param name="CanFollowItem">Whether the bubble follows the element.</param>
/// <param name="Stance">How free the bubble is to stand where it covers less.</param>
/// <param name="ComesByHover">Whether the mouse brings it up without a click.</param>
public sealed record TooltipGenericData(
    Vector2 ItemPosition,
    ITooltipSubject Subject,
    Node ItemTransform,
    Vector2 Offset = default,
    Node? ItemContainer = null,
    bool CanFollowItem = false,
    TooltipStance Stance = TooltipStance.AboveOrBelow,
    bool ComesByHover = false
);

public enum TooltipStance
{
    AboveOrBelow,

    /// <summary>Above the element or below it, and free to slide along its arrow.</summary>
    Sliding,

    /// <summary>Wide and low, and always above the element, to spare what is below.</summary>
    WideAbove,

    /// <summary>To the left of the element or to its right, to spare what is above and below.</summary>
    Beside,
}

public sealed class TooltipGenericScreenController(TooltipGenericData data) : IScreenController
{
    public TooltipGenericData Data => data;
    public string Title => data.Subject.Title;
    public string Description => data.Subject.Description;

    public sealed class Factory : TavishFactory<TooltipGenericData, TooltipGenericScreenController>;
}
