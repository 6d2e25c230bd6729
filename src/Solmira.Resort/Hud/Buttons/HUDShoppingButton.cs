using Solmira.Resort.Shop;

namespace Solmira.Resort.Hud.Buttons;

/// <summary>The plus beside a purse.</summary>
internal sealed class HUDShoppingButton : Component
{
    [Inject]
    private readonly InAppShop m_inAppShop = null!;

    public required Button ShoppingButton { get; init; }

    public static Node Template() =>
        Kit.IconButton(ButtonStyle.Primary, "plus", out var button, 72)
            .With(new HUDShoppingButton { ShoppingButton = button });

    protected override void OnStart() => ShoppingButton.Clicked += m_inAppShop.Open;
}
