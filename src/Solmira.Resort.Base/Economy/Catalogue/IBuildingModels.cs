namespace Solmira.Resort.Economy.Catalogue;

/// <summary>What kinds of buildings there are.</summary>
internal interface IBuildingModels
{
    /// <summary>Reports an id without a model, and answers null.</summary>
    IBuildingModel? GetBuildingModel(int id);
}
