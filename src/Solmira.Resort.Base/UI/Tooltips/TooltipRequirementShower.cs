using Solmira.Common.Tutorial;
using Solmira.Common.UI.Dragging;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.UI.Tooltips;

/// <summary>Explains the job whose card it lies on, for as long as that is held or the mouse rests on it.</summary>
internal sealed class TooltipRequirementShower
    : Component,
        IPointerDownHandler,
        IPointerEnterHandler,
        IPointerExitHandler
{
    /// <summary>A mouse on its way across the cards opens nothing.</summary>
    private const float REST_SECONDS = 0.2f;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly TooltipRequirementScreenController.Factory m_controllerFactory = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly TutorialManager m_tutorialManager = null!;

    private TooltipRequirementData? m_data;
    private bool m_canShowTooltip = true;

    /// <summary>The card's draggable part, if that is another node: it would keep the press to itself.</summary>
    public DragNDrop? DragNDrop { get; init; }
    public bool IsLocked { get; private set; }

    private TooltipRequirementScreen Screen => m_screenManager.GetScreen<TooltipRequirementScreen>();

    /// <param name="duration">Of one job, in seconds.</param>
    /// <param name="id">The product's item.</param>
    /// <param name="itemContainer">The scrolling list that holds the card.</param>
    public void SetInfo(
        string title,
        int duration,
        int id,
        IReadOnlyList<Requirement> requirements,
        bool isLocked,
        Node? itemContainer = null,
        bool isStrain = false,
        TooltipType type = TooltipType.OnlyRequirement
    )
    {
        IsLocked = isLocked;
        m_data = new(Node, requirements, title, duration, 0, isStrain, id, !isLocked, itemContainer, type, 0);
    }

    public void ShowTooltip(float delay = 0)
    {
        if (m_data is null || !m_canShowTooltip || Screen.IsShown())
            return;
        var data = m_data with
        {
            QuantityInStorage = m_storageManager.GetItemAmount(m_data.ItemId),
            DelayToShow = delay,
        };
        Screen.IsTooltipOfLockedJob(IsLocked);
        Screen.Show(m_controllerFactory.Create(data));
    }

    public void HideTooltip() => Screen.Hide();

    public void SetCanShowTooltip(bool canShow) => m_canShowTooltip = canShow;

    public void OnPointerDown(PointerEvent pointer) => ShowTooltip();

    public void OnPointerEnter(PointerEvent pointer)
    {
        if (pointer.IsPressed || m_tutorialManager.HasActiveTutorial)
            return;

        // A screen that has just opened explains its first card by itself.
        HideTooltip();
        ShowTooltip(REST_SECONDS);
    }

    public void OnPointerExit(PointerEvent pointer)
    {
        if (!pointer.IsPressed)
            HideTooltip();
    }

    protected override void OnEnable() => DragNDrop?.AddPointerDownCallback(OnPointerDown);

    protected override void OnDisable() => DragNDrop?.RemovePointerDownCallback(OnPointerDown);
}
