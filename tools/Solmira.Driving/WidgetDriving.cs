using Solmira.Resort.UI;

namespace Solmira.Driving;

/// <summary>Brings up the resort's storage and its shared widgets.</summary>
internal static class WidgetDriving
{
    extension(GameDriver game)
    {
        public void OpenStorage()
        {
            game.Tap("Storage");
            game.Until("Warehouse");
        }

        /// <summary>Lays widgets out in a dialog over the resort, where they can be filled and pressed.</summary>
        public Node Exhibit(params ReadOnlySpan<Node> rows) =>
            game.Resolve<TavishInstantiator>()
                .Instantiate(
                    Kit.Canvas(SortingLayers.SCREENS, 0, Kit.Screen(Kit.Scrim(), Kit.Dialog(rows), ResortKit.Purses()))
                );

        /// <summary>Takes away all goods and money, also those that a new resort begins with.</summary>
        public void EmptyStorage()
        {
            foreach (var kind in Enum.GetValues<ItemType>())
                game.Storage.ClearStorage(kind);
        }

        public IItem Item(string key) => game.Resolve<IItemManager>().GetItem(key);
    }
}
