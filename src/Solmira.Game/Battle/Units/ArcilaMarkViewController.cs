/*
 * Keeps each mark as a child of its node, so the number of children is the number of marks and
 * there is no counter to keep in step. Anything else added under this node would count as a mark.
 */
namespace Solmira.Game.Battle.Units;

/// <summary>Shows the marks on a unit, as symbols in an arc about its node.</summary>
internal sealed class ArcilaMarkViewController : Component
{
    private const int MAX_MARK_VIEW = 5;
    /// <summary>
    /// Marks 0 to 4 are turned by 108, 54, 0, -54 and -108 degrees, an arc symmetrical about 0.
    /// </summary>
    private const float INITIAL_ROTATION = 108;
    private const float ROTATION_PER_MARK = -54;
    private const float RADIUS = 56;
    private const float SIZE = 36;

    public int MarkCount => Node.Children.Count;

    public void ApplyMark()
    {
        if (MarkCount >= MAX_MARK_VIEW)
            return;

        var symbol = UnitPlacement.Symbol("status/mark", SIZE).At(0, RADIUS);
        Node.Add(new Node("Mark") { LocalRotation = INITIAL_ROTATION + ROTATION_PER_MARK * MarkCount }.Add(symbol));
        symbol.TweenScale(1, 0.2f).From(2.2f).Ease(Ease.OutBack);
    }

    /// <summary>Removes the oldest.</summary>
    public void RemoveMarks(int quantity)
    {
        for (; quantity > 0 && MarkCount > 0; quantity--)
            Node.Children[0].Destroy();
    }

    public void RemoveAllMarks() => RemoveMarks(MarkCount);
}
