namespace Solmira.Resort.Buildings.Actors.Walking;

/// <summary>Walks a figure straight to a point, over whatever lies between. Nothing calls this yet.</summary>
internal sealed class Actor3DController(CharacterAnimator animator, float walkingSpeed) : Component
{
    private const float ARRIVAL_DISTANCE = 0.5f;

    private Vector2 m_target;
    private Vector2 m_forward;

    public bool IsWalking { get; private set; }

    public void Walk() => Play(CharacterAnimations.Walking);

    public void Idle() => Play(CharacterAnimations.Idle);

    public void GoToTarget(Vector2 target)
    {
        m_target = target;
        Walk();
    }

    public void UpdateCustom()
    {
        if (!IsWalking)
            return;
        Node.Position += m_forward * (walkingSpeed * Time.Delta);
        m_forward = (m_target - Node.Position).Normalized();
        animator.Face(m_forward);
        if (Vector2.Distance(Node.Position, m_target) < ARRIVAL_DISTANCE)
            Idle();
    }

    private void Play(CharacterAnimations animation)
    {
        animator.Play(animation);
        IsWalking = animation == CharacterAnimations.Walking;
    }
}
