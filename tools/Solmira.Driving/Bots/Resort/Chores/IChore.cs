namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>One of the things that a player looks after. A new one goes into the lists of <see cref="ResortBot"/>.</summary>
internal interface IChore
{
    /// <summary>Starts on the map, and may leave screens open. False, with no frame run, if there is nothing to do.</summary>
    bool TryDo();
}
