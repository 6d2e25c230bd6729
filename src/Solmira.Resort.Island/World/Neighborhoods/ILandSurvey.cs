namespace Solmira.Resort.World.Neighborhoods;

/// <summary>What the land is like, wherever neighborhoods lie.</summary>
internal interface ILandSurvey
{
    bool IsLand(Int2 cell);

    /// <summary>For as long as its neighborhood is locked.</summary>
    bool HasCloud(Int2 cell);
}
