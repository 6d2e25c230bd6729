using Solmira.Campaign.Battle.Feedback;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <summary>Gives the hint for the round that was reached while it is held. After a defeat, advice stands beside it.</summary>
internal sealed class FinishScreenTipsView : Component
{
    // How far above the tip's middle its bubble points after a defeat: it then lies over the advice.
    private const float OFFSET_LOST = -68;

    internal required Label m_text;
    internal required TooltipGenericShower m_tooltipGenericShower;

    [Inject]
    private readonly BattleTooltipService m_tooltipService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    public static Node Template(out FinishScreenTipsView view)
    {
        var text = Kit.Text(Theme.Subheading, out var label).Wrapped().AtMost(560);
        view = new FinishScreenTipsView
        {
            m_text = label,
            m_tooltipGenericShower = new() { OverrideOffset = new Vector2(0, OFFSET_LOST) },
        };
        return Kit.Tappable(out _, Kit.Row(Kit.Icon("info", 52), text).Gap(8))
            .Named("Tip")
            .With(view, view.m_tooltipGenericShower);
    }

    public void Setup(BattleInfo info)
    {
        m_tooltipService.SetItemTooltip(m_tooltipGenericShower, info);
        m_tooltipGenericShower.Stance = info.IsPlayerWon ? TooltipStance.Beside : TooltipStance.WideAbove;
        m_text.Text = info.IsPlayerWon ? m_i18N.Get("finish.hint") : BattleTooltipService.AdviceAfter(info, m_i18N);
    }
}
