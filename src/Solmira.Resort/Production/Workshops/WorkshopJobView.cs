using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Ranks;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Resort.Production.Workshops;

/// <summary>A job's card: a packet of its input, which starts the job on every empty machine that it is dragged over.</summary>
internal sealed partial class WorkshopJobView : Component
{
    private const float TOOLTIP_DELAY = 0.8f;

    private static readonly Color s_lockedColor = Color.Hex(0x2034C4);

    internal required ItemView m_itemView;
    internal required Image m_packet;
    internal required Color m_packetColor;
    internal required Image m_productIcon;
    internal required Node m_padlock;
    internal required Look m_lockedJobMaterial;
    internal required TooltipRequirementShower m_TooltipRequirementShower;
    internal required AudioEvent m_clickDragSound;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly PlayerManager m_playerManager = null!;

    [Inject]
    private readonly ResortLevelManager m_resortLevelManager = null!;

    [Inject]
    private readonly GameFactoryService m_factoryService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_buyMissingItems = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private IPlayerFactory m_playerFactory = null!;
    private ItemRequirement? m_itemRequirement;
    private WorkshopScreenItem? m_lastWorkshopScreenItem;

    /// <summary>The drag has done what it was for, and offers nothing for the machines that it still passes.</summary>
    private bool m_hasStartedJob;

    public required DragNContinue DragNContinue { get; init; }

    /// <summary>How many of the input one job takes.</summary>
    public required Label QuantityText { get; init; }
    public Job Job { get; private set; } = null!;

    public void SetJob(
        Job job,
        IPlayerFactory playerFactory,
        Action<PointerEvent> onStartDrag,
        Action<PointerEvent>? onEndDrag = null
    )
    {
        (Job, m_playerFactory) = (job, playerFactory);
        m_itemView.Icon.IsPointerTarget = false;
        if (job.Product is not { } reward)
            return;
        var product = m_itemManager.GetItem(reward.ItemId);
        m_productIcon.Sprite = m_assetService.GetItemSprite(product);
        m_itemRequirement = job.Requirements.OfType<ItemRequirement>().FirstOrDefault();
        QuantityText.Text = $"{m_itemRequirement?.Quantity:N0}";
        ShowRequirement();
        DragNContinue.AddOnStartDragCallback(onStartDrag);
        if (onEndDrag is not null)
            DragNContinue.AddOnFinishDragCallback(onEndDrag);
        m_TooltipRequirementShower.SetInfo(
            product.Name,
            m_factoryService.GetTimeToCompleteWithPowerup(playerFactory.FactoryKey, job),
            product.Id,
            job.Requirements,
            isLocked: false,
            type: TooltipType.RequirementAndProduced
        );
    }

    public void ForceTooltipShow() => m_TooltipRequirementShower.ShowTooltip(TOOLTIP_DELAY);

    protected override void OnCreate()
    {
        DragNContinue.Hit = Hit;
        DragNContinue.AddOnFinishDragCallback(OnFinishDragCallback);
        Listen<OnStorageAddItemSignal>(() =>
        {
            if (m_itemRequirement is not null)
                ShowRequirement();
        });

        DragNContinue.AddOnStartDragCallback(_ =>
        {
            m_hasStartedJob = false;
            m_TooltipRequirementShower.HideTooltip(); // The bubble would hide a machine.
        });
    }

    /// <returns>The level that the card waits for, in words; null if it is open.</returns>
    private string? FindLock() =>
        Job
            .Requirements.OfType<PlayerLevelRequirement>()
            .Where(needed => needed.Level > m_playerManager.CurrentLevel)
            .Select(needed => m_i18N.Get("screen.factory.level", needed.Level))
            .Concat(
                Job.Requirements.OfType<ResortLevelRequirement>()
                    .Where(needed => needed.Level > m_resortLevelManager.CurrentLevel)
                    .Select(needed => m_i18N.Get("screen.workshop.rank", needed.Level))
            )
            .FirstOrDefault();

    private void ColorsOfTheJob(string? lockText)
    {
        var icon = m_itemView.Icon;
        var isOpen = icon.IsPointerTarget = lockText is null;
        icon.Color = isOpen ? Color.White : s_lockedColor;
        m_packet.Color = isOpen ? m_packetColor : Theme.Stone.Base;
        m_productIcon.Node.SetActive(isOpen);
        m_padlock.SetActive(!isOpen);
        if (lockText is null)
            return;
        icon.Look = m_lockedJobMaterial;
        m_itemView.Face.Write(lockText);
        QuantityText.Text = "";
    }

    private void ShowRequirement()
    {
        m_itemView.Construct(GetItemViewParam(m_itemRequirement));
        ColorsOfTheJob(FindLock());
    }

    private ItemViewParam? GetItemViewParam(ItemRequirement? itemRequirement)
    {
        if (itemRequirement is null)
        {
            Log.Error("[WorkshopJobView][GetItemViewParam] itemRequirement is null");
            return null;
        }
        var owned = m_storageManager.GetItemAmount(itemRequirement.ItemId);
        var isShort = owned < itemRequirement.Quantity;
        return new(
            m_itemManager.GetItem(itemRequirement.ItemId),
            $"x{owned:N0}",
            isShort ? Color.Hex(0xFF0000) : null,
            DisableBG: true
        )
        {
            IsEnough = !isShort,
        };
    }

    private void Hit(List<Node> hits)
    {
        foreach (var machine in hits.Select(hit => hit.FindInParents<WorkshopScreenItem>()).Distinct())
            if (machine is not null)
                TryToAddToWorkJobItemView(machine);
    }

    private void TryToAddToWorkJobItemView(WorkshopScreenItem machine)
    {
        var isNew = m_lastWorkshopScreenItem != machine;
        m_lastWorkshopScreenItem = machine;
        m_TooltipRequirementShower.HideTooltip();
        if (!machine.IsEmptySlot)
        {
            if (isNew)
                m_announcer.Refuse("floating_text.on_cant_start_product");
            return;
        }
        m_announcer.TakeBack(); // A busy machine on the way to this one was not meant.
        if (m_requirementService.CanConsumeCollection(Job.Requirements))
        {
            AddToJobItemView(machine);
            m_hasStartedJob = true;
        }
        else if (!m_hasStartedJob && !m_screenManager.IsShown<BuyMissingItemScreen>())
        {
            DragNContinue.CancelDrag();
            m_lastWorkshopScreenItem = null;
            var job = Job;
            m_buyMissingItems.Offer(job.Requirements, () => OnBought(job, machine), ActionType.AddWorkshopJob);
        }
    }

    // An event that began or ended meanwhile has dealt the cards anew.
    private void OnBought(Job job, WorkshopScreenItem machine)
    {
        if (job == Job && Node.IsActiveSelf)
            AddToJobItemView(machine);
    }

    private void AddToJobItemView(WorkshopScreenItem machine)
    {
        machine.AddProduct(m_playerFactory, Job.Id);
        m_audioManager.PostEvent(m_clickDragSound, Node);
        ShowRequirement();
    }

    private void OnFinishDragCallback(PointerEvent pointer) => m_lastWorkshopScreenItem = null;

    public sealed class Factory : TavishFactory<Node, WorkshopJobView>
    {
        protected override WorkshopJobView OnCreate(Node parent) =>
            Container.Instantiate<WorkshopJobView>(Template(Theme.Primary.Base), parent);
    }
}
