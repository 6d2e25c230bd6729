namespace Solmira.Campaign.BattleMeta.Campaign.Map;

/// <summary>A step of a story that goes on at the map, wherever the player is.</summary>
internal interface ILeadsToMap;
