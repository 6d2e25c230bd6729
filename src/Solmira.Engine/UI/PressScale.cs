namespace Solmira.Engine.UI;

/// <summary>Swells a node while the control is hovered, and squeezes it while the control is pressed.</summary>
public sealed class PressScale(Node scaled) : ControlMotion
{
    protected override float Target =>
        State switch
        {
            ControlState.Hovered => 0.04f,
            ControlState.Pressed => -0.05f,
            _ => 0,
        };

    protected override void Apply(float value) => scaled.LocalScale = new Vector2(1 + value);
}
