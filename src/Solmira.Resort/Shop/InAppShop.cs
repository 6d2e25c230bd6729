using Solmira.Resort.UI;

namespace Solmira.Resort.Shop;

/// <summary>Where every feature sends a player who has too few gems. Nothing is on sale there, and it says so.</summary>
internal sealed class InAppShop(Announcer announcer)
{
    public void Open() => announcer.Say("floating_text.in_app_shop_unavailable");
}
