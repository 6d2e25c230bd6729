using Solmira.Common.UI.Tooltips;

namespace Solmira.Resort.Economy.Gifts;

/// <summary>Lets a click on a prize count for the screen's button behind it. Holding the prize shows its tooltip instead.</summary>
internal sealed class PrizeClick(Button screen) : Component, IPointerDownHandler, IPointerClickHandler
{
    private const double LONGEST_SECONDS = 0.3;

    private double m_latestEnd;

    public void OnPointerDown(PointerEvent pointer) =>
        m_latestEnd = screen.Interactable ? Time.UnscaledNow + LONGEST_SECONDS : 0;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (Time.UnscaledNow > m_latestEnd)
            return;
        Node.Get<TooltipGenericShower>().HideTooltip();
        screen.Click();
    }
}
