using Solmira.Campaign.Battle.Feedback;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <summary>Gives the hint for the round that was reached, while it is held.</summary>
internal sealed class FinishScreenTipsView : Component
{
    internal required TooltipGenericShower m_tooltipGenericShower;

    [Inject]
    private readonly BattleTooltipService m_tooltipService = null!;

    public static Node Template(out FinishScreenTipsView view)
    {
        view = new FinishScreenTipsView
        {
            m_tooltipGenericShower = new() { OverrideOffset = new Vector2(0, 22), IsWideAbove = true },
        };
        return Kit.Tappable(out _, Kit.Row(Kit.Icon("info", 52), Kit.Text(Theme.Subheading, "finish.hint")).Gap(8))
            .Named("Tip")
            .With(view, view.m_tooltipGenericShower);
    }

    public void Setup(BattleInfo info) => m_tooltipService.SetItemTooltip(m_tooltipGenericShower, info);
}
