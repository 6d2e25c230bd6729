using Solmira.Resort.Buildings;

namespace Solmira.Resort.Trade.Lanes;

/// <summary>The city's lanes, in the table's order. A visited city has none.</summary>
internal sealed class TradeLanesManager
{
    private readonly List<TradeLane> m_tradeLanes = [];

    public void LoadTradeLane(TradeLane tradeLane, ISinkAlgorithm? sinkAlgorithm, ISourceAlgorithm? sourceAlgorithm)
    {
        m_tradeLanes.Add(tradeLane);
        tradeLane.Load(sinkAlgorithm, sourceAlgorithm);
    }

    /// <summary>Throws unless exactly one lane has the key.</summary>
    public TradeLane GetTradeLaneByKey(string key) => m_tradeLanes.Single(lane => lane.Key == key);

    /// <summary>For a saved key that may have left the table.</summary>
    public TradeLane? FindTradeLane(string? key) => m_tradeLanes.Find(lane => lane.Key == key);

    public List<TradeLane> GetTradeLanesByBuilding(IBuilding? building) =>
        building is null ? [] : m_tradeLanes.FindAll(lane => lane.BuildingId == building.ModelKey);

    public void SetSinkAlgorithmParams(IReadOnlyList<ISinkAlgorithmParams> sinkAlgorithmParams)
    {
        foreach (var lane in m_tradeLanes)
        foreach (var row in sinkAlgorithmParams)
        {
            if (lane.Key.Contains(row.Key) && lane.SinkAlgorithmName == row.SinkAlgorithmKey)
                lane.SetSinkAlgorithmParams(row);
        }
    }
}
