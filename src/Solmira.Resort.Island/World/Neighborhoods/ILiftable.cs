namespace Solmira.Resort.World.Neighborhoods;

/// <summary>Lets the player lift a building. It is switched off while any of the building's land is locked.</summary>
internal interface ILiftable
{
    bool Enabled { get; set; }
}
