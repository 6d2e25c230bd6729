using Solmira.Campaign.Battle.Feedback;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <summary>Gives the hint for the round that was reached: while it is held, or after a defeat in print.</summary>
internal sealed class FinishScreenTipsView : Component
{
    internal required Label m_text;
    internal required PointerArea m_touchArea;
    internal required TooltipGenericShower m_tooltipGenericShower;

    [Inject]
    private readonly BattleTooltipService m_tooltipService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    public static Node Template(out FinishScreenTipsView view)
    {
        var text = Kit.Text(Theme.Subheading, out var label).Wrapped().AtMost(560);
        var tip = Kit.Tappable(out _, Kit.Row(Kit.Icon("info", 52), text).Gap(8)).Named("Tip");
        view = new FinishScreenTipsView
        {
            m_text = label,
            m_touchArea = tip.Get<PointerArea>(),
            m_tooltipGenericShower = new() { Stance = TooltipStance.Beside },
        };
        return tip.With(view, view.m_tooltipGenericShower);
    }

    public void Setup(BattleInfo info)
    {
        m_tooltipService.SetItemTooltip(m_tooltipGenericShower, info);
        m_touchArea.Enabled = info.IsPlayerWon;
        m_text.Text = info.IsPlayerWon ? m_i18N.Get("finish.hint") : BattleTooltipService.AdviceAfter(info, m_i18N);
    }
}
