using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Buildings;

/// <summary>Picks a building's behaviour: by its state and type, else by its state alone.</summary>
internal sealed class BuildingBehaviourFactory(IReadOnlyDictionary<string, Type> behaviours)
    : TavishFactory<IBuilding, IBuildingBehaviour>
{
    public const string FRIEND_MODE = "friend_mode";
    public const string UPGRADING = "upgrading";
    public const string BLOCKED = "blocked";
    public const string LOCKED = "locked";

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    public static string Id(string state = "", BuildingType? type = null) => $"building_behaviour::{state}{type}";

    protected override IBuildingBehaviour OnCreate(IBuilding building)
    {
        var state =
            m_friendMode.IsFriendMode ? FRIEND_MODE
            : building.IsUpgrading ? UPGRADING
            : building.IsBlocked ? BLOCKED
            : building.IsLocked ? LOCKED
            : "";
        var type = behaviours.GetValueOrDefault(Id(state, building.Model.Type)) ?? behaviours[Id(state)];
        var behaviour = (BuildingBehaviourBase)Container.Create(type);
        behaviour.Building = building;
        return behaviour;
    }
}
