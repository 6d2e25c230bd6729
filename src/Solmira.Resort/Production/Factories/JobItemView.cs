using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.Production.Factories;

/// <summary>A slot of the queue: empty, taken by a product, or showing the one that is dragged over it.</summary>
internal abstract class JobItemView : Component
{
    protected const float TRAY_WIDTH = 114;

    internal required ItemView m_itemView;
    internal required Node m_emptyStateContainer;
    internal required Node m_occupiedStateContainer;
    internal Node? m_nextImageContainer;

    public ItemViewParam? ItemViewParam { get; private set; }
    public bool IsEmptySlot => ItemViewParam is null;
    public bool HasFakeItem => ItemViewParam is { Alpha: < 1 };
    public Vector2 ItemPosition => m_occupiedStateContainer.Position;

    /// <summary>A product's bare picture, which the pointer passes through.</summary>
    public static Node Product(out ItemView view, float size) =>
        ItemView
            .Template(new(Kit.Stack(Kit.Icon(out var icon, size), Kit.Caption(out var text).Hidden()), icon, text))
            .Named("Product")
            .Pinned(Anchor.Center)
            .Out(out view);

    public virtual void SetupItemPlaceholder() => Show(null);

    public void LoadItem(ItemViewParam itemViewParam) => Show(itemViewParam);

    public void SetNextImageContainer(bool isNext) => m_nextImageContainer?.SetActive(isNext);

    /// <summary>Its product has just been dropped on it.</summary>
    public void Plop()
    {
        Arrive(new Vector2(0, 60), Ease.OutBounce);
        m_itemView.Node.PunchScale(new Vector2(0.25f, -0.2f), 0.4f, vibrato: 8);
    }

    /// <summary>Its product has just come from the tray behind it.</summary>
    public void MoveUp() => Arrive(new Vector2(-TRAY_WIDTH, 0), Ease.OutCubic);

    private void Arrive(Vector2 from, Ease ease)
    {
        m_itemView.Node.KillTweens(complete: true);
        m_itemView.Node.TweenAnchoredPosition(Vector2.Zero, 0.4f).From(from).Ease(ease);
    }

    private void Show(ItemViewParam? product)
    {
        ItemViewParam = product;
        m_itemView.Construct(product);
        m_emptyStateContainer.SetActive(IsEmptySlot);
        m_occupiedStateContainer.SetActive(!IsEmptySlot);
    }

    public sealed class Factory : TavishFactory<Node, JobItemView>
    {
        protected override JobItemView OnCreate(Node parent) =>
            Container.Instantiate<QueueJobItemView>(QueueJobItemView.Template(), parent);
    }
}

/// <summary>A tray on the belt.</summary>
internal sealed class QueueJobItemView : JobItemView
{
    [Inject]
    private readonly Announcer m_announcer = null!;

    public static Node Template() =>
        Kit.Stack(
                Kit.Picture(FactoryRoom.ART + "spot")
                    .Tinted(Theme.Wood.Base)
                    .Pinned(Anchor.Center, 0, 12)
                    .Out(out var empty),
                Kit.Stack(Product(out var product, 110))
                    .Sized(110)
                    .Pinned(Anchor.Center, 0, 8)
                    .With(new PointerArea(), new Button())
                    .Out(out var occupied),
                Kit.Picture(FactoryRoom.ART + "tray").Anchored(Anchor.Bottom),
                Kit.Plate(Theme.Secondary.Shade, Kit.Text(Theme.Small, "screen.factory.next"))
                    .Padded(14, 2)
                    .Pinned(Anchor.Top, 0, 18)
                    .Out(out var next)
            )
            .Named("Tray")
            .Sized(TRAY_WIDTH, 136)
            .With(
                new QueueJobItemView
                {
                    m_itemView = product,
                    m_emptyStateContainer = empty,
                    m_occupiedStateContainer = occupied,
                    m_nextImageContainer = next,
                }
            );

    // Players try to take things back or to move them up.
    protected override void OnCreate() =>
        m_occupiedStateContainer.Get<Button>().Clicked += () => m_announcer.Refuse("floating_text.on_the_belt");
}
