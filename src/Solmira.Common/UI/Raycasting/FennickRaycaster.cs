using Solmira.Common.Tutorial;

namespace Solmira.Common.UI.Raycasting;

/// <summary>Decides what the raycasters of a scene may hit.</summary>
public interface IRaycastValidator
{
    /// <summary>Removes the hits that are not allowed.</summary>
    void Validate(List<RaycastHit> results);

    bool Validate(Node node);

    /// <summary>The front-most node at a screen point, allowed or not.</summary>
    Node? FrontAt(Vector2 screenPoint);
}

/// <summary>Lets the pointer reach only the tutorial's layers while the tutorial locks input.</summary>
public sealed class FennickRaycaster : Component, IRaycastValidator
{
    private static readonly LayerMask s_tutorialMask = LayerMask.Of(
        NodeLayers.TUTORIAL_UI,
        NodeLayers.TUTORIAL_WORLD,
        NodeLayers.GROUND
    );

    public LayerMask LayerMask { get; private set; } = LayerMask.Everything;

    public void SetLocked() => SetTutorialMode();

    public void SetUnlocked() => SetDefaultMode();

    public void SetTutorialMode() => LayerMask = s_tutorialMask;

    public void SetDefaultMode() => LayerMask = LayerMask.Everything;

    public void Validate(List<RaycastHit> results)
    {
        for (var i = results.Count - 1; i >= 0; i--)
            if (!Validate(results[i].Node))
                results.RemoveAt(i);
    }

    public bool Validate(Node node) => LayerMask.Contains(node.Layer);

    public Node? FrontAt(Vector2 screenPoint)
    {
        var mask = LayerMask;
        LayerMask = LayerMask.Everything;
        var front = Pointer.NodesAt(screenPoint).FirstOrDefault();
        LayerMask = mask;
        return front;
    }

    protected override void OnCreate()
    {
        Listen<OnTutorialLockSignal>(SetLocked);
        Listen<OnTutorialUnlockSignal>(SetUnlocked);
    }
}
