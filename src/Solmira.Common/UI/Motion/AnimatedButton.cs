namespace Solmira.Common.UI.Motion;

/// <summary>Draws the eye to a button that has been left alone for a while, by punching its scale.</summary>
public sealed class AnimatedButton : Component
{
    private const float DELAY = 10;

    private float m_timer;
    private bool m_autoAnimate = true;
    private bool m_animating;
    private Tween? m_shakeTweener;

    public void AutoAnimate(bool enabled) => (m_timer, m_autoAnimate) = (0, enabled);

    public void Animate(bool loop)
    {
        m_shakeTweener?.Kill();
        Rest();
        m_animating = true;
        m_shakeTweener = Node.PunchScale(0.1f, 0.4f, vibrato: 8, elasticity: 0)
            .Loops(loop ? Tween.ENDLESS : 1)
            .Unscaled()
            .OnComplete(Rest);
    }

    public void StopAnimation()
    {
        m_timer = 0;
        m_shakeTweener?.Kill();
        Rest();
    }

    public void PlayAnimationOnce()
    {
        StopAnimation();
        Animate(loop: false);
    }

    protected override void OnUpdate()
    {
        if (!m_autoAnimate || m_animating)
            return;

        m_timer += Time.Delta;
        if (m_timer >= DELAY)
            Animate(loop: true);
    }

    private void Rest()
    {
        if (m_animating)
            Node.LocalScale = Vector2.One;
        m_animating = false;
    }
}
