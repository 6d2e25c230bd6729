namespace Solmira.Resort.UI;

/// <summary>Makes the button on its node step once when it is pressed, and then ever faster while it is held.</summary>
internal sealed class RepeatButton : Component, IPointerDownHandler, IPointerUpHandler
{
    private const float STEP_AFTER = 0.5f;
    private const float FIRST_SPEED = 1.6f;
    private const float SPEED_GAIN = 0.4f;
    private const float TOP_SPEED = 12;

    private Routine? m_holding;

    public event Action? Stepped;

    /// <summary>Whether there is another step to take. Without one, the button is grey.</summary>
    public bool CanStep
    {
        get;
        set
        {
            field = value;
            Node.Get<Button>().Dress(value ? ButtonStyle.Secondary : ButtonStyle.Stone);
        }
    } = true;

    public void OnPointerDown(PointerEvent pointer)
    {
        m_holding?.Stop();
        if (Node.Get<Button>().IsUsable)
            m_holding = StartRoutine(Repeat());
    }

    public void OnPointerUp(PointerEvent pointer) => m_holding?.Stop();

    private IEnumerator<Wait> Repeat()
    {
        for (var speed = FIRST_SPEED; CanStep; speed = MathF.Min(TOP_SPEED, speed + SPEED_GAIN))
        {
            Stepped?.Invoke();
            yield return Wait.RealSeconds(STEP_AFTER / speed);
        }
    }
}
