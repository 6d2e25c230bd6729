using Solmira.Common.Core.Audio;
using Solmira.Resort.Buildings.Views.Construction;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Buildings.Views;

// From the dust of the building site to the cutting of the ribbon.
internal sealed partial class BuildingViewAnimationController
{
    public const string DISAPPEAR_EXPLOSION_PATH = "particles/prefabs/{0}_disappear_explosion.prefab";
    public const string FALL_EXPLOSION_PATH = "particles/prefabs/{0}_fall_explosion.prefab";
    public const string GROWN_PARTICLE_PATH = "particles/prefabs/{0}_grown_particle.prefab";
    public const string THAW_PATH = "particles/prefabs/{0}_thaw.prefab";
    public const string WASH_PATH = "particles/prefabs/{0}_wash.prefab";
    private const string CONTRUCTION_DONE_SOUND_KEY = "play_feedbacks_constructiondone";

    /// <summary>How long before the end of its clip a dropped building touches the ground.</summary>
    private const float SETTLING_SECONDS = 0.5f;
    private const float THAW_SECONDS = 2.2f;

    /// <summary>For the confetti, the colours and the guests' cheers, before a screen may cover them.</summary>
    private const float OPENING_SECONDS = 2;

    [Inject]
    private readonly TavishInstantiator m_instantiator = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly LevelScreenHold m_levelScreenHold = null!;

    private BuildingScissor? m_scissor;
    private Node? m_constructionParticle;
    private Routine? m_unveiling;
    private AnimationStates m_currentAnimState;

    public enum AnimationStates
    {
        None,
        PlacedAtGround,
        ConstructionIdle,
        ConstructionFinished,
        WaitingForUnlock,
        UnlockedNow,
    }

    private Vector2 Ground => buildingView.Node.Position + buildingView.FootprintCenter;
    private bool IsPinned => buildingView.HasTimerPositionOverride;

    /// <summary>It was a ruin until now.</summary>
    private bool IsRestored =>
        buildingView.Building is { Level: < 1 } && Art.Has($"{BuildingPictures.FOLDER}{buildingView.ModelKey}-ruined");

    public bool IsScissorAnimationEnded() => m_scissor is not { IsAnimating: true };

    public bool IsAvailableToClick() =>
        m_currentAnimState != AnimationStates.ConstructionFinished && IsScissorAnimationEnded();

    /// <summary>Goes to a step of the construction. A visitor sees none of it.</summary>
    public void DoHeroAnimation(AnimationStates state)
    {
        if (m_friendMode.IsFriendMode)
            return;
        m_constructionParticle?.SetActive(false);
        if (state == AnimationStates.ConstructionIdle && IsPinned)
            return;
        if (state == AnimationStates.ConstructionFinished && buildingView.OldBuildingObjects is [])
            state = AnimationStates.WaitingForUnlock;

        m_unveiling?.Stop();
        m_currentAnimState = state;
        switch (state)
        {
            case AnimationStates.PlacedAtGround:
                buildingView.StartRoutine(Drop());
                break;
            case AnimationStates.ConstructionIdle:
                m_constructionParticle ??= Spawn(
                    m_assetService.GetConstructionParticle(buildingView.IsoTile.GetSizeDefinition()),
                    Ground
                );
                m_constructionParticle?.SetActive(true);
                break;
            case AnimationStates.ConstructionFinished:
                m_unveiling = buildingView.StartRoutine(Unveil());
                break;
            case AnimationStates.WaitingForUnlock:
                buildingView.CheckUnlockStatus();
                break;
            case AnimationStates.UnlockedNow when m_scissor is { IsAnimating: false }:
                CutRibbon(m_scissor);
                break;
        }
    }

    /// <summary>Shows or hides the ribbon. It waits for a building that is still falling into place.</summary>
    public void SetScissorState(bool state)
    {
        if (state && m_currentAnimState == AnimationStates.ConstructionFinished)
            return;
        if (state)
            m_scissor ??= Spawn(m_assetService.GetBuildingScissor(), buildingView.Node.Position)
                ?.Get<BuildingScissor>();
        m_scissor?.Node.SetActive(state);
        m_scissor?.SetParticlesState(state);
        if (state)
            m_scissor?.Surround(buildingView);
    }

    private IEnumerator<Wait> Drop()
    {
        yield return Wait.Seconds(DoAnimation(DROPING_FROM_SKY_ANIMATION_KEY));
        buildingView.CheckVisualState();
    }

    private IEnumerator<Wait> Unveil()
    {
        var view = buildingView;
        foreach (var old in view.OldBuildingObjects)
            old.DoFade(0, view.ConstructionFadeOutDuration, onCompleted: view.DestroyOldBuildingsAfterFade);
        if (!IsPinned)
            SpawnSized(DISAPPEAR_EXPLOSION_PATH, view.CenterBuildingView());
        view.RendererParent.DoFade(
            1,
            view.ConstructionFadeInDuration,
            view.ConstructionFadeDelayDuration,
            startAlpha: 0
        );
        var hasFrost = IsRestored;
        if (hasFrost)
            Thaw(view.ConstructionFadeDelayDuration);

        yield return Wait.Seconds(view.GiftDroppingAnimationDelay);
        yield return Wait.Seconds(DoAnimation(GIFT_DROPING_FROM_SKY_ANIMATION_KEY) - SETTLING_SECONDS);
        if (!IsPinned)
        {
            SpawnSized(FALL_EXPLOSION_PATH, Ground);
            if (m_audioManager.CheckIfEventExists(CONTRUCTION_DONE_SOUND_KEY))
                m_audioManager.PostEvent(CONTRUCTION_DONE_SOUND_KEY, view.Node);
            if (hasFrost)
                SpawnSized(THAW_PATH, view.LevelCenterBuildingView());
            yield return Wait.Seconds(SETTLING_SECONDS);
            SpawnSized(GROWN_PARTICLE_PATH, view.Node.Position);
            yield return Wait.Seconds(1);
        }
        m_unveiling = null;
        DoHeroAnimation(AnimationStates.WaitingForUnlock);
    }

    /// <summary>The frost that ruined it melts away: it comes back white, and takes on its colours.</summary>
    private void Thaw(float delay)
    {
        foreach (var picture in buildingView.Renderers)
        {
            picture.OwnLook.Glare = 1;
            Tween
                .Sequence(
                    Tween.Wait(delay),
                    Tween.Value(1, 0, THAW_SECONDS, frost => picture.OwnLook.Glare = frost).Ease(Ease.InQuad)
                )
                .OnComplete(() => picture.Look = null)
                .For(picture);
        }
    }

    private void CutRibbon(BuildingScissor scissor)
    {
        SetScissorState(true);
        scissor.DoAnimation();
        Spawn(
            m_assetService.GetBuildingConfettiParticle(),
            IsPinned ? buildingView.OverridenTimerPosition : Ground + buildingView.FootprintCenter
        );
        if (!IsPinned)
            SpawnSized(WASH_PATH, Ground);
        m_signalBus.Fire(new OnRibbonCutSignal(Ground));
        m_levelScreenHold.HoldFor(OPENING_SECONDS);
    }

    private void SpawnSized(string path, Vector2 position) =>
        Spawn(m_assetService.GetTemplate(string.Format(path, buildingView.GetBuildingSizeString())), position);

    private Node? Spawn(Func<Node>? template, Vector2 position)
    {
        var spawned = template is null ? null : m_instantiator.Instantiate(template(), buildingView.Signs);
        spawned?.Position = position;
        return spawned;
    }
}
