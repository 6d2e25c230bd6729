using Newtonsoft.Json;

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
        foreach (var record in StoredTypeNames.Records.Where(type => !type.ContainsGenericParameters))
            s_resolver.ResolveContract(record);
    }
}
