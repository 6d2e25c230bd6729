namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>The picture of a modifier: what lies on the cell, stands on it and stands before it, and their clips.</summary>
internal sealed partial class ModifierView : Component
{
    public const string IGNITE = "Ignite";
    public const string SPEND = "Spend";
    public const string OCCUPIED = "Occupied";
    public const string FREE = "Free";
    public const string COVERED = "Covered";
    public const string DISAPPEAR = "Disapear";

    internal required Animator m_animator;
    internal required SortingGroup m_standing;
    internal required SortingGroup m_inFront;

    /// <summary>The last trigger that it answered to, if any.</summary>
    public string? State => m_animator.CurrentState;

    public static string AddressOf(string visualName) => $"{AssetService.ROOT}battle/modifiers/{visualName}.prefab";

    public void SetTrigger(string trigger) => m_animator.SetTrigger(trigger);

    /// <summary>Sorts it about a unit of that order, or a giant.</summary>
    public void SetOrder(int order) => (m_standing.SortingOrder, m_inFront.SortingOrder) = (order - 2, order + 1);

    /// <summary>Shrinks away and is destroyed.</summary>
    public void Dismiss()
    {
        m_animator.Stop();
        Node.KillTweens();
        Vanish(Node).OnComplete(Node.Destroy);
    }

    protected override void OnCreate()
    {
        Node.LocalScale = Vector2.Zero;
        Node.TweenScale(1, 0.4f).Delay(0.2f).Ease(Ease.OutBack);
    }

    private static Tween Vanish(Node node) => node.TweenScale(0, 0.25f).Ease(Ease.InBack);
}
