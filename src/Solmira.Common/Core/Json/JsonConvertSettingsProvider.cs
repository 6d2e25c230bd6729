using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Solmira.Common.Core.Json;

public interface IJsonConvertSettingsProvider
{
    JsonSerializerSettings Settings { get; }
}

/// <summary>The settings of saves and game data. What is read with them is injected by the scene that is active then.</summary>
public sealed class JsonConvertSettingsProvider : IJsonConvertSettingsProvider
{
    // Contracts are costly to build and hold nothing of a game, so all games share them.
    private static readonly ContainerContractResolver s_resolver = new();

    private static IEnumerable<Type> Records => StoredTypeNames.Records.Where(type => !type.ContainsGenericParameters);

    public JsonSerializerSettings Settings { get; } =
        new()
        {
            DateTimeZoneHandling = DateTimeZoneHandling.Utc,
            TypeNameHandling = TypeNameHandling.All,
            SerializationBinder = new StoredTypeNames(),
            ContractResolver = s_resolver,
            Converters = { new GuidJsonConverter() },
        };

    /// <summary>Builds the contracts of the game's records ahead of their use. Safe on any thread.</summary>
    public static void Warm()
    {
        foreach (var record in Records)
            s_resolver.ResolveContract(record);
    }

    /// <summary>Builds those of whole tables too, and of all that they hold. A start has no time for them.</summary>
    public static void WarmTables()
    {
        var waiting = new Queue<Type>(Records.Select(record => typeof(List<>).MakeGenericType(record)));
        for (var known = new HashSet<Type>(); waiting.TryDequeue(out var type); )
            if (known.Add(type))
                foreach (var part in PartsOf(s_resolver.ResolveContract(type)).OfType<Type>())
                    waiting.Enqueue(part);
    }

    private static IEnumerable<Type?> PartsOf(JsonContract contract) =>
        contract switch
        {
            JsonObjectContract record => record
                .Properties.Concat(record.CreatorParameters)
                .Select(part => part.PropertyType),
            JsonArrayContract list => [list.CollectionItemType],
            JsonDictionaryContract map => [map.DictionaryKeyType, map.DictionaryValueType],
            _ => [],
        };
}
