namespace Solmira.Resort.Economy.Catalogue;

/// <summary>Finds the kind of building that a card or a tooltip of the shop is about.</summary>
internal interface IBuildingModels
{
    /// <summary>Reports an id without a model, and answers null.</summary>
    IBuildingModel? GetBuildingModel(int id);
}
