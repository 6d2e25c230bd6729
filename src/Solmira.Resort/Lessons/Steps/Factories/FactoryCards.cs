using Solmira.Resort.Production.Factories;

namespace Solmira.Resort.Lessons.Steps.Factories;

internal static class FactoryCards
{
    /// <summary>The card of what makes a product; null unless the player may make it.</summary>
    public static JobView? FindCard(this FactoryScreen screen, int productId) =>
        screen.Jobs.Find(card =>
            card is { Node.IsActive: true, IsLocked: false }
            && card.Job.GetItemRewardList().Exists(product => product.ItemId == productId)
        );

    /// <summary>Shows the way from a card to the machine.</summary>
    public static TutorialPointer.Data WayToMachine(this FactoryScreen screen, JobView card) =>
        TutorialPointer.Data.Drag(card.DragNDrop.Node, screen.SlotsZone.Node);
}
