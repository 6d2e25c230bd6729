namespace Solmira.Campaign.Battle.Units.Hud;

/// <summary>Shows the marks on a unit, as upright symbols in an arc about its node.</summary>
internal sealed class ArcilaMarkViewController : Component
{
    private const float SIZE = 28;

    internal float m_radius = 60;
    internal int m_maxMarkView = 5;
    internal float m_initialRotationValue = 108;
    internal float m_rotationIncrementalPerMark = -54;

    public int MarkCount => Node.Children.Count;

    public void ApplyMark()
    {
        if (MarkCount >= m_maxMarkView)
            return;

        var angle = m_initialRotationValue + m_rotationIncrementalPerMark * MarkCount;
        var symbol = UnitPlacement
            .Symbol("units/status-plate", SIZE)
            .Add(UnitPlacement.Symbol("status/mark", SIZE - 4))
            .At(0, m_radius);
        symbol.LocalRotation = -angle;
        Node.Add(new Node("Mark") { LocalRotation = angle }.Add(symbol));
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
