using Solmira.Common.UI.Dialogs;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Buildings.Storages;

/// <summary>Empties the warehouse and the shed, after asking.</summary>
internal sealed class ClearItemsButton(Button button) : Component
{
    private static readonly ItemType[] s_cleared =
    [
        ItemType.BUD,
        ItemType.FACTORY_PRODUCT,
        ItemType.WEED_MILL_ITEM,
        ItemType.BUILDING_ITEM,
    ];

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_controllerFactory = null!;

    public static Node Template() =>
        Kit.IconButton(ButtonStyle.Danger, "resort/icons/broom", out var button, 84)
            .Named("ClearItems")
            .With(new ClearItemsButton(button));

    protected override void OnCreate() => button.Clicked += Ask;

    private void Ask()
    {
        var question = new GenericScreenData(
            () => Array.ForEach(s_cleared, m_storageManager.ClearStorage),
            () => { },
            "screen.generic.clear_items_title",
            "screen.generic.clear_items_description"
        )
        {
            IsDangerous = true,
        };
        m_screenManager.GetScreen<GenericScreen>().Show(m_controllerFactory.Create(question));
    }
}
