/*
 * Two components that colour a visual by writing a named colour into its OwnLook: one sets and
 * resets it once in a routine, the other writes it anew in each update.
 */
namespace Solmira.Driving.Stages.Preview;

/// <summary>Tints a figure for its first two seconds.</summary>
internal sealed class ShaderTintControl(Visual myRenderer, Color tintColor) : Component
{
    private const string PROPERTY = "_Color";

    public void ChangeColorToGray() => myRenderer.OwnLook.SetColor(PROPERTY, tintColor);

    /// <summary>
    /// Goes to white, not to the colour that was there before the tint.
    /// </summary>
    public void ReturnColor() => myRenderer.OwnLook.SetColor(PROPERTY, Color.White);

    protected override void OnStart() => StartRoutine(Tint());

    private IEnumerator<Wait> Tint()
    {
        ChangeColorToGray();
        yield return Wait.Seconds(2);
        ReturnColor();
    }
}

/// <summary>Lets a figure's dark tones swell to a colour and drop back, over and over.</summary>
internal sealed class ShaderTintControllerFlickering(Visual myRenderer) : Component
{
    private const string PROPERTY = "_Black";

    private Color m_originalColor;
    private float m_timer;

    public Color DesiredColor { get; init; } = new(1, 0, 0);
    public float FlickerDuration { get; init; } = 1;

    /// <summary>
    /// Remembers the starting colour before the first update overwrites it.
    /// </summary>
    protected override void OnStart() => m_originalColor = myRenderer.OwnLook.GetColor(PROPERTY);

    protected override void OnUpdate()
    {
        // With a duration of 1, a timer of 0.25 gives a quarter of the way to DesiredColor.
        myRenderer.OwnLook.SetColor(PROPERTY, Color.Lerp(m_originalColor, DesiredColor, m_timer / FlickerDuration));
        m_timer += Time.Delta;
        // Past the end the timer restarts, so the next update jumps back to the original colour
        // without fading.
        if (m_timer > FlickerDuration)
            m_timer = 0;
    }
}
