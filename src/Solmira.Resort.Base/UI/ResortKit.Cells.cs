using Solmira.Resort.UI.Cells;

namespace Solmira.Resort.UI;

// Every cell shows its tooltip while it is held. For another shape, give a CellFace to the cell's own Template.
internal static partial class ResortKit
{
    /// <summary>An item over any text: <c>view.Construct(item, "x3")</c>.</summary>
    public static Node Item(out ItemView view, float size = CellFace.USUAL_SIZE, bool isFramed = true) =>
        ItemView.Template(CellFace.Tile(size, isFramed)).Out(out view);

    /// <summary>A reward of any kind: <c>view.Construct(reward)</c>.</summary>
    public static Node Reward(out ItemRewardView view, float size = CellFace.USUAL_SIZE, bool isFramed = true) =>
        ItemRewardView.Template(CellFace.Tile(size, isFramed)).Out(out view);

    /// <summary>A reward as a small picture beside its amount.</summary>
    public static Node RewardLine(out ItemRewardView view, float size = 56) =>
        ItemRewardView.Template(CellFace.Line(size)).Out(out view);

    /// <summary>An item over a have/need tag, or a level: <c>view.Construct(requirement)</c>.</summary>
    public static Node Requirement(
        out ItemRequirementView view,
        float size = CellFace.USUAL_SIZE,
        bool isFramed = false
    ) => ItemRequirementView.Template(CellFace.Tile(size, isFramed)).Out(out view);

    /// <summary>A price for a button's face: <c>view.ConstructForShopItemView(item, quantity)</c>.</summary>
    public static Node Price(out RequirementView view, float size = 56)
    {
        var face = CellFace.Line(size);
        return face.Root.With(view = new RequirementView { Face = face });
    }

    /// <summary>"Level" and a number, or a rank, which a tap explains: <c>box.ConstructForShopScreen(level, ...)</c>.</summary>
    public static Node RequirementBox(out RequirementTextBox box) => RequirementTextBox.Template().Out(out box);

    /// <summary>A row of rewards: <c>list.Show(rewards)</c>.</summary>
    public static Node Rewards(out RewardList list, float size = CellFace.USUAL_SIZE, bool isFramed = true) =>
        Kit.Row().Named("Rewards").With(list = new RewardList(() => Reward(out _, size, isFramed)));

    /// <summary>A row of requirements: <c>list.Show(requirements)</c>.</summary>
    public static Node Requirements(
        out RequirementList list,
        float size = CellFace.USUAL_SIZE,
        bool isFramed = false
    ) =>
        Kit.Row()
            .Named("Requirements")
            .Gap(size / 4)
            .With(list = new RequirementList(() => Requirement(out _, size, isFramed)));
}
