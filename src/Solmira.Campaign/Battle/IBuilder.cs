namespace Solmira.Campaign.Battle;

/// <summary>Makes objects by class, or by the value that stands for a class in the game data.</summary>
internal interface IBuilder
{
    T Create<T>(params object[] args);

    T CreateFromData<T>(Enum enumDataType, params object[] args);
}
