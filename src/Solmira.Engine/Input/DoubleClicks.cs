using static Solmira.Engine.Input.Delivery;

namespace Solmira.Engine.Input;

/// <summary>
/// Keeps the second click of a double click from what the first has brought up or laid bare: the player has not seen it.
/// A fast series on one thing, shown without a break, is meant.
/// </summary>
internal sealed class DoubleClicks(Raycasters raycasters)
{
    private const float SECONDS = 0.4f;

    /// <summary>How far a hand slips between the two clicks, in screen pixels.</summary>
    private const float REACH = 30;

    private Aim m_pressed;
    private Aim m_tapped;
    private Vector2 m_position;
    private double m_end;

    public void OnPress(in RaycastHit? hit) => m_pressed = Aim.At(hit);

    /// <summary>Also for a tap that clicks nothing, since its press has already brought something up.</summary>
    public void OnTap(Vector2 position) =>
        (m_tapped, m_position, m_end) = (m_pressed, position, Time.UnscaledNow + SECONDS);

    /// <summary>Gives the second click longer to come.</summary>
    public void Await(float seconds) => m_end = Math.Max(m_end, Time.UnscaledNow + seconds);

    /// <summary>Whether a press there, now, would hit what its player cannot mean.</summary>
    public bool IsStray(in RaycastHit? hit, Vector2 position) =>
        Time.UnscaledNow - Time.UnscaledDelta < m_end // When the frame in which it came began.
        && Vector2.Distance(position, m_position) < REACH
        && Aim.At(hit) != m_tapped
        && Aim.At(raycasters.First(m_position)) != m_tapped;

    /// <summary>
    /// What answers a click, and since when it has said what it says. The map answers for all that stands on it, so
    /// there the thing itself counts.
    /// </summary>
    private readonly record struct Aim(Node? Target, int Appearances)
    {
        public static Aim At(in RaycastHit? hit)
        {
            var node = hit?.Node;
            var target = hit is { IsInterface: true } ? Nearest<IPointerClickHandler>(node) : node;
            return new Aim(target, target?.Appearances ?? 0);
        }
    }
}
