namespace Solmira.Common.Startup.Views;

/// <summary>Lets the logo sway, and leaves it in its pose after a few seconds.</summary>
internal sealed class LoadingLogoAnimation : Component
{
    private const float SECONDS = 6.5f;

    private float m_played;

    // Posed by the clock, so that the sway runs on unbroken from one scene's loading screen into the next.
    protected override void OnUpdate()
    {
        m_played += Time.Delta;
        Enabled = m_played < SECONDS;
        Node.LocalRotation = 1.2f * (float)Math.Sin(Time.UnscaledNow * 1.7);
    }
}
