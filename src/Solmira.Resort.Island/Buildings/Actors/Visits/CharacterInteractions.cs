using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.World.Neighborhoods;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>One errand of a guest.</summary>
internal interface ICharacterInteraction
{
    /// <summary>A guest who finds no way more often than this, once a frame, is put down somewhere else.</summary>
    const int MAX_ATTEMPTS = 20;

    IEnumerator<Wait> Interact(ActorView actorView);
}

internal sealed class WalkRandomlyCharacterInteraction : ICharacterInteraction
{
    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    public IEnumerator<Wait> Interact(ActorView actorView)
    {
        var (attempts, isReached) = (0, false);
        while (true)
        {
            if (m_neighborhoodService.GetRandomAvailablePositionToActors() is { } cell)
            {
                if (actorView.SetDestination(cell, null, () => isReached = true))
                    break;
                if (++attempts > ICharacterInteraction.MAX_ATTEMPTS)
                {
                    attempts = 0;
                    actorView.TeleportToValidLocation(cell);
                }
            }
            yield return Wait.Frame;
        }

        // The walk may end just as the guest gets up from a bench on the way.
        yield return Wait.Until(() => (isReached || actorView.InteractionCancelled) && actorView.IsFree);
    }
}

internal sealed class GoToBuildingCharacterInteraction : ICharacterInteraction
{
    [Inject]
    private readonly CharacterInteractionManager m_characterInteractionManager = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly NeighborhoodService m_neighborhoodService = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    public IEnumerator<Wait> Interact(ActorView actorView)
    {
        var attempts = 0;
        while (ChooseTarget(actorView) is { } target)
        {
            if (actorView.SetDestination(m_tilemap.WorldToCell(target.EntranceTarget.Position), target, null))
            {
                actorView.ShowBalloon(null, m_i18N.GetAny(target.TextKey));
                yield return Wait.Until(() => actorView.IsFree);
                yield break;
            }
            if (++attempts > ICharacterInteraction.MAX_ATTEMPTS)
            {
                attempts = 0;
                if (m_neighborhoodService.GetRandomAvailablePositionToActors() is { } cell)
                    actorView.TeleportToValidLocation(cell);
            }
            yield return Wait.Frame;
        }
        Log.Warning($"{actorView.Node.Name}Cannot find building to go");
    }

    private IBuildingInteractable? ChooseTarget(ActorView actorView) =>
        m_characterInteractionManager.AvailableBuildingInteractions.DrawFor(actorView, isByManager: true);
}
