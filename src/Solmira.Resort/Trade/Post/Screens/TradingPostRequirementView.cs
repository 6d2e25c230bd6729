using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI.Cells;
using static Solmira.Resort.Trade.Post.Screens.PostKit;

namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>A basket with one of the goods that the visitor asks for.</summary>
internal sealed class TradingPostRequirementView : Component
{
    private const float WIDTH = 166;
    private const float HEIGHT = 250;

    internal required RequirementView m_requirementView;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    public Image Icon => m_requirementView.Icon;

    public static Node Template()
    {
        var tooltip = new TooltipGenericShower { OverrideOffset = new Vector2(0, HEIGHT / 2) };
        var basket = Kit.Stack(
                Prop("basket-back").Pinned(Anchor.Bottom, 0, 98),
                Kit.Icon(out var icon, 132).Pinned(Anchor.Bottom, 0, 178),
                Prop("basket").Pinned(Anchor.Bottom, 0, 98),
                Kit.Stack(Kit.Text(Theme.Small with { Size = 31 }, out var text))
                    .On("kit/tag")
                    .Padded(14, 0)
                    .Tall(48)
                    .AtLeast(84)
                    .Pinned(Anchor.Bottom, 0, 26)
                    .Out(out Image tag),
                Kit.Icon("check", 50).Named("Checkmark").Pinned(Anchor.Bottom, 52, 60).Out(out var check)
            )
            .Sized(WIDTH, HEIGHT)
            .Pinned(Anchor.Center)
            .Solid()
            .With(tooltip);
        var face = new CellFace(basket, icon, text)
        {
            Tag = tag,
            Checkmark = check,
            Tooltip = tooltip,
        };
        var view = new RequirementView { Face = face };
        return Kit.Stack(basket.With(view))
            .Named("Basket")
            .With(new TradingPostRequirementView { m_requirementView = view });
    }

    public void Construct(Requirement requirement)
    {
        Node.SetActive(requirement is ItemRequirement);
        if (requirement is not ItemRequirement asked)
            return;
        m_requirementView.ConstructTradingPost(m_itemManager.GetItem(asked.ItemId), asked.Quantity);
        m_requirementView.SetCheckmark(m_requirementService.CanConsume(asked));
    }

    /// <param name="scale">1 for the full size.</param>
    public void Resize(float scale)
    {
        Node.Sized(WIDTH * scale, HEIGHT * scale);
        m_requirementView.Node.LocalScale = new(scale);
    }

    /// <summary>The goods pop out of the basket.</summary>
    public void Appear() => Icon.Node.Pop(0.3f, from: 0.4f);

    public sealed class Factory : TavishFactory<Node, Requirement, TradingPostRequirementView>
    {
        protected override TradingPostRequirementView OnCreate(Node parent, Requirement requirement)
        {
            var view = Container.Instantiate<TradingPostRequirementView>(Template(), parent);
            view.Construct(requirement);
            return view;
        }
    }
}
