using Solmira.Engine.Tweens;

namespace Solmira.Engine.UI;

/// <summary>Shows the state of the <see cref="Control"/> on its node by one number that glides, in unscaled time.</summary>
public abstract class ControlMotion : Component
{
    private const float PRESS_SECONDS = 0.06f;
    private const float RELEASE_SECONDS = 0.14f;

    private Control m_control = null!;
    private Tween? m_glide;
    private float m_value;
    private float m_target;

    protected ControlState State => m_control.State;

    /// <summary>Where the number rests in the present state; 0 is the look that the template gave the control.</summary>
    protected abstract float Target { get; }

    protected abstract void Apply(float value);

    protected override void OnCreate()
    {
        m_control = Node.Get<Control>();
        m_control.StateChanged += ShowState;
        ShowState();
    }

    protected virtual void ShowState()
    {
        if (m_target == Target || IsDestroyed)
            return;
        m_target = Target;
        var isPress = State == ControlState.Pressed;
        m_glide?.Kill();
        m_glide = Tween
            .Value(m_value, m_target, isPress ? PRESS_SECONDS : RELEASE_SECONDS, value => Apply(m_value = value))
            .Ease(isPress ? Ease.OutQuad : Ease.OutBack)
            .Unscaled()
            .For(this);
    }
}
