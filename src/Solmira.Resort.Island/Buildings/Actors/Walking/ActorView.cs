using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Loading;
using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Actors.Walking;

/// <summary>A guest on the map: one who strolls about, or one whom an attraction has borrowed.</summary>
internal sealed partial class ActorView : Component, IPointerDownReceiver
{
    internal required Visual m_renderer;
    internal required MoveAgent m_moveAgent;
    internal required CharacterAnimator m_animator;
    internal required SortAgent m_sortAgent;
    internal required CharacterInteractionHandler m_characterInteractionHandler;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    [Inject]
    private readonly CharacterInteractionManager m_characterInteractionManager = null!;

    [Inject]
    private readonly AttractionCharacterService m_attractionCharacterService = null!;

    private Sprite? m_lastShowedSpriteOnBalloon;
    private bool m_isAttractionCharacter;

    public CharacterAnimations CurrentAnimation { get; private set; }

    /// <summary>The place that the guest is heading to.</summary>
    public IBuildingInteractable? CurrentGoingInteraction { get; private set; }
    public bool HasEnteredBuildingInteraction { get; private set; }
    public bool CanMoveToPath { get; private set; }

    /// <summary>While set, walking does not turn the guest.</summary>
    public bool OverrideRotation { get; private set; }

    public bool IsFree => CurrentGoingInteraction is null && !HasEnteredBuildingInteraction;
    public bool InteractionCancelled => m_moveAgent.InteractionCancelled;
    public int SortingOrder => m_renderer.SortingOrder;
    public SortAgent SortAgent => m_sortAgent;

    public void Init(bool isAttractionCharacter)
    {
        m_isAttractionCharacter = isAttractionCharacter;
        if (isAttractionCharacter)
            m_characterInteractionHandler.Enabled = false;
        m_sortAgent.Init();
        m_moveAgent.Init(this);
        SetAnimation(CharacterAnimations.Idle);
    }

    public void SetAnimation(CharacterAnimations animation)
    {
        if (ChangeTo(animation))
            m_animator.Play(animation);
    }

    public void SetTriggerAnimation(CharacterAnimations animation)
    {
        if (ChangeTo(animation))
            m_animator.SetTrigger(animation);
    }

    public void ResetTrigger(CharacterAnimations animation) => m_animator.ResetTrigger(animation);

    public float GetAnimationDuration(CharacterAnimations animation) => m_animator.LengthOf(animation);

    /// <returns>Whether there is a way.</returns>
    public bool SetDestination(Int2 cell, IBuildingInteractable? interaction, Action? onReachedDestination)
    {
        if (!m_moveAgent.SetDestination(cell, onReachedDestination))
            return false;
        CurrentGoingInteraction = interaction;
        return true;
    }

    public void TeleportToValidLocation(Int2 cell) => m_moveAgent.TeleportToValidLocation(cell);

    public void LookAtTarget(Vector2 target) => m_moveAgent.LookAtTarget(target);

    public void EnteredBuildingInteraction() => HasEnteredBuildingInteraction = true;

    public void LeaveInteraction()
    {
        (HasEnteredBuildingInteraction, CurrentGoingInteraction) = (false, null);
        (CanMoveToPath, OverrideRotation) = (true, false);
    }

    public void SetCanMoveToPathState(bool canMove) => CanMoveToPath = canMove;

    public void SetOverrideRotationState(bool isOverridden) => OverrideRotation = isOverridden;

    public void ShowBalloon(Sprite? icon, string text)
    {
        m_lastShowedSpriteOnBalloon = icon;
        m_characterInteractionManager.GetBalloonFromPool().Show(this, icon, text, isBlocked: false);
    }

    /// <summary>Shows the last icon again, crossed out.</summary>
    public void ShowBlockedBalloon()
    {
        if (m_lastShowedSpriteOnBalloon is { } icon)
            m_characterInteractionManager.GetBalloonFromPool().Show(this, icon, "", isBlocked: true);
    }

    public void UpdateCustom()
    {
        if (!m_isAttractionCharacter)
            m_moveAgent.UpdateCustom();
        SortAgentUpdate(forceUpdate: false);
    }

    public void SortAgentUpdate(bool forceUpdate) => m_sortAgent.UpdateCustom(forceUpdate);

    public Visual GetActorViewRenderer() => m_renderer;

    public void GetOutFromBuilding()
    {
        if (m_moveAgent.TryGetNearestFreePosition(m_tilemap.WorldToCell(Node.Position), out var free))
            Node.Position = m_tilemap.CellToWorld(free);
    }

    public void OnPointerDown(PointerEvent eventData) => Log.Info($"Character Clicked {Node.Name}");

    protected override void OnEnable()
    {
        if (m_isAttractionCharacter)
            m_attractionCharacterService.RemoveFromPool(this);
    }

    protected override void OnDisable()
    {
        if (m_isAttractionCharacter && !IsDestroyed)
            m_attractionCharacterService.AddInPool(this);
        CurrentAnimation = CharacterAnimations.None;
    }

    private bool ChangeTo(CharacterAnimations animation)
    {
        if (animation == CurrentAnimation)
            return false;
        CanMoveToPath = animation is CharacterAnimations.Idle or CharacterAnimations.Walking;
        CurrentAnimation = animation;
        return true;
    }

    /// <summary>Makes a resident's figure. The caller initialises it.</summary>
    public sealed class Factory : Factory<IActor, ActorView>
    {
        public override ActorView Create(IActor actor) =>
            Container.Instantiate<ActorView>(Template(ResortArt.FOLDER + actor.Key), null);
    }
}

/// <summary>Lets a figure with a collider take taps without answering them. Nothing calls this yet.</summary>
internal sealed class MoveAgentOnClick : Component, IPointerDownReceiver, IPointerClickReceiver, IPointerUpReceiver
{
    public void OnPointerDown(PointerEvent eventData) { }

    public void OnPointerClick(PointerEvent eventData) { }

    public void OnPointerUp(PointerEvent eventData) { }
}
