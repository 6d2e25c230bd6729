namespace Solmira.Resort.UI.Cells;

/// <summary>A picture and a number.</summary>
internal class RewardView : Cell
{
    public void Construct(Sprite? icon, int quantity)
    {
        Face.Show(icon);
        Face.Write($"{quantity:N0}");
        Node.SetActive(true);
    }

    public void ConstructForQuestScreen(Sprite? icon, int quantity)
    {
        Face.Show(icon);
        Face.Write(quantity == 0 ? "" : $"x{quantity:N0}");
    }

    /// <summary>Makes a cell for a reward of any kind; one that cannot show its reward comes hidden.</summary>
    public sealed class Factory : Factory<Node, Reward, bool, RewardView>
    {
        public override RewardView Create(Node parent, Reward reward, bool isHorizontal)
        {
            var view = Container.Instantiate<ItemRewardView>(ItemRewardView.Template(CellFace.Tile()), parent);
            view.Construct(reward);
            return view;
        }
    }
}
