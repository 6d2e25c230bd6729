using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Shop;

/// <summary>The plus beside a purse, which leads to what fills that, but first to a gift that waits in the store.</summary>
internal sealed class HUDShoppingButton(string storeGroup) : Component
{
    [Inject]
    private readonly IInAppShop m_inAppShop = null!;

    public required Button ShoppingButton { get; init; }

    public static Node Template(string storeGroup, out Button button) =>
        Kit.IconButton(ButtonStyle.Primary, "plus", out button, 72)
            .With(new HUDShoppingButton(storeGroup) { ShoppingButton = button });

    protected override void OnStart() => ShoppingButton.Clicked += () => m_inAppShop.Open(storeGroup);
}
