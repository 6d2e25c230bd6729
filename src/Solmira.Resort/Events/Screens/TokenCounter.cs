using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.Events.Screens;

/// <summary>An amount of an event's token, in the event's lettering. Holding it tells of the token.</summary>
internal sealed class TokenCounter : Component
{
    internal required Image m_currencyIcon;
    internal required Label m_progressText;
    internal required TooltipGenericShower m_currencyTooltip;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    public static Node Template(out TokenCounter counter)
    {
        var tooltip = new TooltipGenericShower { OverrideOffset = new Vector2(0, 44) };
        var pill = Kit.Counter("resort/icons/ribbon", out var icon, out var amount);
        counter = new TokenCounter
        {
            m_currencyIcon = icon.Get<Image>(),
            m_progressText = amount,
            m_currencyTooltip = tooltip,
        };
        return pill.Named("Tokens").Solid().With(tooltip, counter);
    }

    public void Show(IItem token, long amount, FontStyleType style)
    {
        m_currencyIcon.Sprite = m_assetService.GetItemSprite(token, "_bigger") ?? m_assetService.GetItemSprite(token);
        m_progressText.Text = $"{amount:N0}";
        m_assetService.ChangeFontByPreset(m_progressText, style);
        m_currencyTooltip.SetInfo(token.Title, Description(token, amount));
    }

    // The counter keeps what has been spent, so it does not say what the yard still takes.
    private string Description(IItem token, long amount) =>
        m_storageManager.GetItemAmount(token.Id) is var left && left < amount
            ? $"{token.Description}\n{m_i18N.Get("screen.event.tokens_left", $"{left:N0}")}"
            : token.Description;
}
