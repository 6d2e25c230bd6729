using System.Globalization;
using System.Text.RegularExpressions;
using Corvane.Models.Entities;
using Corvane.SDK;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Solmira.Common.Startup.Persistence;

/// <summary>The backend's rules for deriving attributes from a save.</summary>
public sealed class CorvaneAttributeConfig
{
    /// <summary>Null until start-up has fetched them.</summary>
    public AttributeConfig[]? AttributeConfigs { get; private set; }

    public void SetConfigurations(AttributeConfig[] configs) => AttributeConfigs = configs;
}

/// <summary>Derives from saved items the numbers by which the backend ranks and filters players.</summary>
public sealed class CorvaneAttributeExtractor(CorvaneAttributeConfig attributeConfig)
{
    public AttributeItem[] ExtractAttributes(IEnumerable<PersistenceItem>? items)
    {
        if (items is null)
            return Refuse("Argument persistence items is null!");
        if (attributeConfig.AttributeConfigs is not { } rules)
            return Refuse("Attribute configs was not yet set!");
        if (CorvaneSDK.Player.Player is not { } player)
            return Refuse("Corvane player data is still null!");

        var records = ParseRecords(items);
        List<AttributeItem> attributes = [];
        foreach (var rule in rules)
            if (records.TryGetValue(rule.PersistenceKeyName, out var record) && Apply(rule, record) is { } value)
                attributes.Add(
                    new AttributeItem
                    {
                        Name = rule.Name,
                        Value = value,
                        PlayerId = player.PlayerId,
                    }
                );
        return [.. attributes];
    }

    private static AttributeItem[] Refuse(string reason)
    {
        Log.Error($"[CorvaneAttributeExtractor:ExtractAttributes] {reason}");
        return [];
    }

    private static Dictionary<string, JObject> ParseRecords(IEnumerable<PersistenceItem> items)
    {
        Dictionary<string, JObject> records = [];
        foreach (var (key, json) in items)
            if (records.ContainsKey(key))
                Log.Warning(
                    $"[CorvaneAttributeExtractor.ExtractAttributes] Duplicated persistence key '{key}' while trying to extract attributes!"
                );
            else if (ParseObject(json) is { } record)
                records[key] = record;
        return records;
    }

    private static JObject? ParseObject(string? json)
    {
        try
        {
            return json is null ? null : JToken.Parse(json) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static double? Apply(AttributeConfig rule, JObject record)
    {
        try
        {
            if (record.SelectToken(rule.JsonPathExpression) is not { } token)
                return null;
            if (rule.Regex is null)
            {
                Log.Error("[CorvaneAttributeExtractor][ExtractAttributes] Attribute Name be with Regex null");
                return null;
            }
            var match = Regex.Match(token.ToString(), rule.Regex).Value;
            return double.TryParse(match, CultureInfo.InvariantCulture, out var value) ? value : null;
        }
        catch (Exception malformedRule) when (malformedRule is JsonException or ArgumentException)
        {
            Log.Exception(malformedRule);
            return null;
        }
    }
}

public sealed class CorvaneAttributeInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<CorvaneAttributeConfig>();
        container.Bind<CorvaneAttributeExtractor>();
    }
}
