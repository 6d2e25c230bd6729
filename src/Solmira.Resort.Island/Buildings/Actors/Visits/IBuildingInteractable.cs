using Solmira.Resort.Buildings.Actors.Walking;

namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>A place that guests visit: a building's door, or one seat.</summary>
internal interface IBuildingInteractable
{
    int CharacterLimit { get; }
    string IconKey { get; }

    /// <summary>Of what a guest thinks on the way there.</summary>
    string TextKey { get; }
    Node EntranceTarget { get; }

    void DoInteraction(ActorView actorView);

    void LeaveInteraction(ActorView actorView);

    /// <summary>Ends every visit at once.</summary>
    void LeaveImmediate();

    /// <param name="isByManager">A goal is being chosen; otherwise the guest has walked into the place's area.</param>
    bool CanInteract(ActorView actorView, bool isByManager);

    void InsertInteractableToManager();

    void RemoveInteractableFromManager();
}

/// <summary>The places of one building.</summary>
internal interface IBuildingInteractableGroup
{
    IBuildingInteractable? GetAvailableInteractable(ActorView actorView);

    bool HasInteractable(IBuildingInteractable interactable);
}

internal static class BuildingInteractables
{
    /// <summary>Any one of the places that would have the guest now.</summary>
    public static IBuildingInteractable? DrawFor(
        this List<IBuildingInteractable> places,
        ActorView guest,
        bool isByManager
    ) => places.FindAll(place => place.CanInteract(guest, isByManager)) is [_, ..] open ? Rng.Pick(open) : null;
}
