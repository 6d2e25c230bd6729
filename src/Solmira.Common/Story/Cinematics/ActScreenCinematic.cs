/*
 * Steps through the clips of a skeleton and turns their events into captions and particles.
 * StartCinematic connects the handlers and plays the first clip; each click plays the next, and a
 * click after the last one ends the cinematic. Hide is the common way out for the end, the skip
 * button and errors, and either tells the loading adapter or closes the act screen, depending on
 * who holds this instance.
 */
using Corvane.SDK;
using Solmira.Common.Core.Animation;
using Solmira.Common.Core.Audio;
using Solmira.Common.Services.Logging;

namespace Solmira.Common.Story.Cinematics;

/// <summary>
/// Plays a cinematic, one clip for each click, over the loading screen or inside the act screen. The clips' events show
/// captions ("dialogs/show.KEY", "dialogs/hide") and particles ("ANCHOR.PARTICLE.play", "ANCHOR.PARTICLE.stop").
/// </summary>
internal sealed partial class ActScreenCinematic : Component
{
    public const string SHOW_DIALOG_EVENT = "dialogs/show.";
    public const string HIDE_DIALOG_EVENT = "dialogs/hide";

    private readonly AudioEvent m_playCinematicSoundtrack = new("play_cinematic_soundtrack");
    private readonly AudioEvent m_stopCinematicSoundtrack = new("stop_cinematic_soundtrack");

    [Inject(Optional = true)]
    private readonly ScreenManager? m_screenManager = null;

    [Inject(Optional = true)]
    private readonly CinematicAdapterForLoading? m_cinematicAdapterForLoading = null;

    [Inject]
    private readonly SpineEventsManager m_particles = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    internal required Skeleton m_skeletonGraphic;
    internal required Button m_button;
    internal required Button m_skipButton;
    internal required Node m_dialogBox;
    internal required Label m_dialogText;
    internal required Node m_continueText;

    /// <summary>
    /// Anchor nodes by name, with null kept for names that were not found.
    /// </summary>
    private readonly Dictionary<string, Node?> m_bones = [];
    private IReadOnlyList<RigClip> m_animationObjects = [];
    /// <summary>
    /// The index of the clip to play next, so it is one ahead of the clip on screen.
    /// </summary>
    private int m_currentIndex;

    public void StartCinematic()
    {
        m_audioManager.PostEvent(m_playCinematicSoundtrack, Node);
        m_animationObjects = m_skeletonGraphic.Rig?.Clips ?? [];
        if (m_animationObjects.Count == 0)
        {
            // The soundtrack has already begun here, and going through Hide stops it.
            HideByError("m_animationObjects count is 0");
            return;
        }

        m_dialogBox.SetActive(false);
        // The handlers are connected before the first clip plays, so that events at its very start
        // are heard.
        m_skeletonGraphic.State.EventRaised += HandleEvent;
        m_skeletonGraphic.State.Completed += AnimationComplete;
        m_button.Clicked += PlayNextAnimation;
        m_skipButton.Clicked += Hide;
        // In a debug build the check stops at its first half. In other builds IsPlayerDebugger
        // runs and throws if the API version is not known yet, which would end the start before
        // the first clip.
        m_skipButton.Node.SetActive(BuildInfo.IsDebugBuild || IsPlayerDebugger());
        PlayNextAnimation();
    }

    public void PlayNextAnimation()
    {
        // With three clips, the start plays clip 0, two clicks play clips 1 and 2, and the third
        // click hides. A click does not wait for the running clip to complete.
        if (m_currentIndex >= m_animationObjects.Count)
        {
            Hide();
            return;
        }
        var clip = m_animationObjects[m_currentIndex++].Name;
        m_continueText.SetActive(false);
        // A clip with "loop" in its name repeats until a click moves on.
        m_skeletonGraphic.Play(clip, loop: clip.Contains("loop", StringComparison.OrdinalIgnoreCase));
    }

    public void Hide()
    {
        m_audioManager.PostEvent(m_stopCinematicSoundtrack, Node);
        // Only the instance that the adapter started takes this branch; one inside the act screen
        // is destroyed by that screen after it hides.
        if (m_cinematicAdapterForLoading?.Holds(this) == true)
        {
            DestroyCinematic();
            m_cinematicAdapterForLoading.HideCinematic();
        }
        else
            ActScreen.Close(m_screenManager);
    }

    public void DestroyCinematic() => Node.Destroy();

    private static bool IsPlayerDebugger() =>
        CorvaneSDK.ApiMatchController.ApiVersion is null
            ? throw new InvalidOperationException(
                "[ActScreenCinematic][IsPlayerDebugger]: ApiVerion is null. Corvane Get Api must be called first!"
            )
            : TavishLogHandler.IsPlayerDebugger();

    private void HideByError(string message)
    {
        Log.Error($"[ActScreenCinematic][HideByError] {message}");
        Hide();
    }

    /// <summary>
    /// The hint stays until PlayNextAnimation hides it for the next clip.
    /// </summary>
    private void AnimationComplete(TrackEntry entry) => m_continueText.SetActive(true);

    private void HandleEvent(TrackEntry entry, ClipEvent raised)
    {
        // Lower case makes the match ignore case, and the caption keys, anchors and particle names
        // cut from the event are then lower case too.
        var name = raised.Name.ToLowerInvariant();
        if (name == HIDE_DIALOG_EVENT)
            m_dialogBox.SetActive(false);
        else if (name.Contains(SHOW_DIALOG_EVENT))
        {
            // The event "dialogs/show.intro_1" looks up the text "intro_1". This test comes before
            // the split, so that a key with dots in it is not taken for a particle event.
            m_dialogText.Text = m_i18N.Get(name.Replace(SHOW_DIALOG_EVENT, ""));
            m_dialogBox.SetActive(true);
        }
        else if (name.Split('.') is [var bone, var particle, var action, ..] && GetBoneTransform(bone) is { } anchor)
        {
            // The cues that CinematicStage handles, such as "MEMBER.CLIP.loop", come from the same
            // skeleton and can get this far; they match neither action.
            if (action == "play")
                m_particles.PlayParticle(particle, anchor.Position, anchor);
            else if (action == "stop")
                m_particles.StopParticle(particle, anchor);
        }
    }

    /// <summary>
    /// Searches the children once per name, even for a name that is not there.
    /// </summary>
    private Node? GetBoneTransform(string name) =>
        m_bones.TryGetValue(name, out var bone) ? bone : m_bones[name] = Node.FindChild(name);
}
