using Solmira.Resort.Economy.Drops;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Picks up what fell to the ground while the storage was full.</summary>
internal sealed class PickUpDrops(GameDriver game) : IChore
{
    public bool TryDo()
    {
        var drops = game.Resolve<ItemDropManager>().ItemDrops;
        if (drops.OfType<ItemDrop>().FirstOrDefault(HasRoomFor) is not { } drop)
            return false;
        game.LookAt(drop.Node.Position);
        game.Tap(drop);
        game.Until(() => !drops.Contains(drop), 2);
        return true;
    }

    private bool HasRoomFor(ItemDrop drop) => game.Storage.HasCapacity(drop.Item.Id, drop.Quantity);
}
