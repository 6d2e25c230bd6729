namespace Solmira.Resort.World;

/// <summary>What the map must know of the building that the player is moving.</summary>
internal interface IEditMode
{
    /// <summary>Stays on after a placement, until edit mode is left.</summary>
    bool IsInEditMode { get; }

    /// <summary>The building's object, once one is lifted.</summary>
    Node? Lifted { get; }

    void LeadLiftedToPointer();

    /// <summary>Null if none is lifted.</summary>
    /// <param name="tilemap">Where it was lifted, unless it is being bought.</param>
    bool? IsLiftedFlipped(Tilemap tilemap);
}
