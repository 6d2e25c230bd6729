using Solmira.Common.Core.Animation;
using Solmira.Common.Core.Audio;

namespace Solmira.Campaign.Battle.Units.Figure;

/// <summary>Asks for the sounds of a skeleton's clips. Their event "SFX_play_step" asks for "play_step".</summary>
public sealed class ClipSounds : Component
{
    [Inject]
    private readonly AudioManager m_audioManager = null!;

    // The handler ends with this node.
    protected override void OnCreate() =>
        Node.Get<SpineEventHandler>()
            .RegisterAllEventsCallback(SpineEventType.SFX, (_, _, key) => m_audioManager.PostEvent(key, Node));
}
