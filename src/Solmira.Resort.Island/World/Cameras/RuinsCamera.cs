namespace Solmira.Resort.World.Cameras;

/// <summary>Holds the camera of the ruins, and the place from which its shakes start.</summary>
internal sealed class RuinsCamera : Component
{
    internal required Camera m_ruinsCamera;

    public Camera MyCamera => m_ruinsCamera;
    public Vector2 InitialPosition { get; private set; }

    protected override void OnCreate() => InitialPosition = Node.Position;
}
