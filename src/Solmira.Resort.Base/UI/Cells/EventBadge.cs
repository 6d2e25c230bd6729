using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.UI.Cells;

/// <summary>Marks a finished product with the token that collecting it pays, for as long as an event does.</summary>
internal sealed class EventBadge(Image badge) : Component
{
    [Inject]
    private readonly IEventManager m_eventManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    protected override void OnEnable()
    {
        m_eventManager.OnEventStarted += SetEventIcon;
        m_eventManager.OnEventFinished += SetEventIcon;
        SetEventIcon(null);
    }

    protected override void OnDisable()
    {
        m_eventManager.OnEventStarted -= SetEventIcon;
        m_eventManager.OnEventFinished -= SetEventIcon;
    }

    private void SetEventIcon(IEvent? changed)
    {
        badge.Sprite = m_eventManager.GetProductBadge() is { } token ? m_assetService.GetItemSprite(token) : null;
        badge.Node.SetActive(badge.Sprite is not null);
    }
}
