namespace Solmira.Resort.Trade.Algorithms;

/// <summary>The algorithms by the names that a lane's row gives them.</summary>
internal static class TradeAlgorithms
{
    public static IReadOnlyDictionary<string, Type> Sinks { get; } =
        new Dictionary<string, Type>
        {
            ["WeightedItemsSelection"] = typeof(WeightedItemsSelectionSinkAlgorithm),
            ["RandomSelectionByJobs"] = typeof(RandomSelectionByJobsSinkAlgorithm),
        };

    public static IReadOnlyDictionary<string, Type> Sources { get; } =
        new Dictionary<string, Type>
        {
            ["SoftCurrencyAndXP"] = typeof(SoftCurrencyAndXPSourceAlgorithm),
            ["VariableStates"] = typeof(VariableStatesSourceAlgorithm),
            ["SelectionByItemType"] = typeof(SelectionByItemTypeSourceAlgorithm),
            ["SelectionByProbabilities"] = typeof(SelectionByProbabilitiesSourceAlgorithm),
            ["RandomItemSelection"] = typeof(RandomItemSelectionSourceAlgorithm),
        };
}

/// <summary>Reads a lane's constants, which are JSON inside a text.</summary>
internal static class LaneConstants
{
    public static List<T> Read<T>(this IJsonNetConverter json, string text, int count) =>
        Checked(json.Deserialize<List<T>>(text) ?? [], count, text);

    /// <summary>A text that cannot be read is logged and replaced.</summary>
    public static List<T> ReadOr<T>(
        this IJsonNetConverter json,
        string text,
        List<T> fallback,
        object reader,
        int count
    )
    {
        try
        {
            return Checked(json.Deserialize<List<T>>(text) ?? throw new Newtonsoft.Json.JsonException(), count, text);
        }
        catch (Newtonsoft.Json.JsonException)
        {
            Log.Error($"[{reader.GetType().Name}][SetConstants]: error in json deserialization");
            return fallback;
        }
    }

    public static List<T> Checked<T>(List<T> constants, int count, string text) =>
        constants.Count >= count
            ? constants
            : throw new InvalidDataException($"A trade lane's constants {text} are too short: {count} are needed.");
}
