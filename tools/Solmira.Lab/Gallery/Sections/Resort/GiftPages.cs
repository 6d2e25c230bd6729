using Solmira.Resort.Economy.Drops;
using Solmira.Resort.Economy.Gifts;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The opening of gifts, and what lies on the ground.</summary>
internal sealed class GiftPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("gifts", Gifts), ResortPage.Tour("drops", Drops)];

    private static void Gifts(GameDriver game, Action<string> shoot)
    {
        game.QueueGift(new ItemReward(1, 250), new ItemReward(2, 5), new ExperienceReward(4));
        game.Wait(2);
        shoot("closed");
        game.Tap("Chest");
        game.Wait(0.3f);
        shoot("opening");
        game.Wait(2.5f);
        shoot("open");
        game.Tap("Chest");

        var many = game.Resolve<IItemManager>().GetItems().Take(11).Select(item => new ItemReward(item.Id, item.Id));
        var box = game.Resolve<LootBoxInfo.Factory>().CreateFalse("loot_box_2", many, null, giveRewards: false);
        game.Resolve<LootBoxService>().AddLootBoxInQueue(box);
        game.Wait(2);
        game.Tap("Chest");
        game.Wait(4);
        shoot("many");
    }

    private static void Drops(GameDriver game, Action<string> shoot)
    {
        var middle = Camera.Main!.Node.Position;
        game.Drop(new ItemReward(60, 2), middle - Vector2.UnitX * 2);
        game.Drop(new ItemReward(90, 1), middle + Vector2.UnitY * 3);
        game.Wait(2);
        shoot("lying");
        game.Tap(nameof(ItemDrop));
        game.Wait(0.4f);
        shoot("collected");
    }
}
