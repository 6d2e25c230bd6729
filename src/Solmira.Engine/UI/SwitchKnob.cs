namespace Solmira.Engine.UI;

/// <summary>Slides its node to the right end of its parent while a toggle is on, and to the left while it is off.</summary>
public sealed class SwitchKnob(Toggle toggle) : Component
{
    private const float SECONDS = 0.12f;

    private float Target => toggle.IsOn ? 1 : 0;

    protected override void OnStart() => MoveTo(Target);

    protected override void OnEnable() => MoveTo(Target);

    protected internal override void OnUpdate() =>
        MoveTo(MathX.MoveTowards(Node.Pivot.X, Target, Time.UnscaledDelta / SECONDS));

    private void MoveTo(float share) => Node.AnchorMin = Node.AnchorMax = Node.Pivot = new Vector2(share, 0.5f);
}
