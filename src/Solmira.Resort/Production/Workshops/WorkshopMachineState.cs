using Solmira.Common.Core.Audio;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Production.Workshops;

/// <summary>A machine's moving picture, and the product that waits on it.</summary>
internal sealed partial class WorkshopMachineState : Component
{
    internal required Animator m_animator;

    private Visual[] m_oil = [];
    private WorkshopMachineStateType m_workshopMachineStateType;

    /// <summary>Each is also the name of a clip.</summary>
    public enum WorkshopMachineStateType
    {
        standingBy,
        working,
        readyToCollect,
    }

    public required ItemView ItemView { get; init; }
    public AudioEvent? AddedItemSound { get; init; }
    public AudioEvent? CollectedItemSound { get; init; }
    public WorkshopMachineStateType State => m_workshopMachineStateType;

    public void SetMachineState(WorkshopMachineStateType state)
    {
        m_workshopMachineStateType = state;
        if (IsActiveAndEnabled)
            PlayAnimation();
    }

    public void PlayAnimation()
    {
        ItemView.Node.SetActive(State == WorkshopMachineStateType.readyToCollect);
        m_animator.Play($"{State}");
    }

    public void Bounce()
    {
        Node.KillTweens(complete: true);
        Node.PunchScale(0.1f, 0.4f, vibrato: 4);
    }

    public void SetItemView(ItemViewParam param)
    {
        ItemView.Construct(param);

        // An oil's picture says what colour it drips in.
        if (ItemView.Icon.Sprite?.Data.TryGetValue("oil", out var color) == true)
            Array.ForEach(m_oil, oil => oil.Color = Color.Parse(color));
    }

    protected override void OnEnable() => PlayAnimation();
}
