namespace Solmira.Common.UI.Raycasting;

/// <summary>The raycaster of the game's canvases. In a scene without a validator it lets everything through.</summary>
public sealed class FennickGraphicRaycaster : CanvasRaycaster
{
    [Inject(Optional = true)]
    private readonly IRaycastValidator? m_validator = null;

    public override void Raycast(Vector2 screenPoint, List<RaycastHit> hits)
    {
        base.Raycast(screenPoint, hits);
        m_validator?.Validate(hits);
    }
}

/// <summary>The raycaster of the game's cameras. In a scene without a validator it lets everything through.</summary>
public sealed class FennickPhysics2DRaycaster : WorldRaycaster
{
    [Inject(Optional = true)]
    private readonly IRaycastValidator? m_validator = null;

    public override void Raycast(Vector2 screenPoint, List<RaycastHit> hits)
    {
        base.Raycast(screenPoint, hits);
        m_validator?.Validate(hits);
    }
}
