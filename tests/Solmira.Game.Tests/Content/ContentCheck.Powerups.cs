using Solmira.Resort.Buildings.Powerups;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckPowerups()
    {
        var models = files.Table<BuildingModel>("building");
        var powerups = files
            .Table<BuildingPowerup>("buildingpowerup")
            .ToLookup(row => row.Key, StringComparer.OrdinalIgnoreCase);
        var costs = files.Table<PowerupBuildingLevelData>("powerupbuildinglevel").ToLookup(row => row.Key);
        var owners = models.Where(model => powerups.Contains(KeyOfRows(model))).ToList();

        RequireAllUsed(
            "the power-ups of",
            powerups.Select(rows => rows.Key.ToLowerInvariant()),
            owners.Select(KeyOfRows)
        );
        RequireAllUsed("the power-up costs of", costs.Select(rows => rows.Key), owners.SelectMany(KeysOfCosts));
        foreach (var rows in powerups)
            CheckSteps(rows.Key, [.. rows]);
        foreach (var model in owners)
        foreach (var key in KeysOfCosts(model))
            CheckStepCosts(key, [.. costs[key]], powerups[KeyOfRows(model)].Sum(row => row.MaxLevel));
        foreach (var model in owners.Where(model => model.Type == BuildingType.Workshop))
            Require(
                powerups[KeyOfRows(model)]
                    .All(row => row.UpgradeType is PowerupType.DecreaseTime or PowerupType.GainSoftCurrency),
                $"the machines of {model.Key} gain nothing from steps for experience or shelves"
            );

        string KeyOfRows(BuildingModel model) =>
            powerups.Contains(model.Key) ? model.Key : $"{model.Type}".ToLowerInvariant();

        IEnumerable<string> KeysOfCosts(BuildingModel model) =>
            BuildingPowerupUpgradeService.IsBuildWithLanes(model)
                ? Enumerable
                    .InfiniteSequence(0, 1)
                    .Select(lane => BuildingPowerupManager.GetPowerupBuildingKey(model.Key, lane))
                    .TakeWhile((key, lane) => lane == 0 || costs.Contains(key))
                : [model.Key];
    }

    private void CheckSteps(string key, List<BuildingPowerup> rows)
    {
        RequireUnique($"{key}'s power-up", rows.Select(row => row.UpgradeType));
        Require(rows.Exists(row => row.LevelRequirements is []), $"{key} needs a power-up without gates");
        var level = 1 + rows.Where(row => row.LevelRequirements is []).Sum(row => row.MaxLevel);
        foreach (var gate in rows.SelectMany(row => row.LevelRequirements).Order())
            Require(gate <= level++, $"{key} cannot reach the gate {gate}");
        foreach (var row in rows)
        {
            var (type, gates) = (row.UpgradeType, row.LevelRequirements);
            RequireTexts("screen.technology_center.", $"{type}_upgrade_value", $"selected_{type}_upgrade");
            Require(
                gates is [] || gates.Count == row.MaxLevel && gates.SequenceEqual(gates.Order()),
                $"{key}'s {type} needs a rising gate for each step, or none"
            );
            Require(
                type == PowerupType.DecreaseTime
                    ? row.Multiplier < 1 && (1 - row.Multiplier) * row.MaxLevel < 1
                    : row.Multiplier > BuildingPowerupManager.ModifierIdentity(type),
                $"{key}'s {type} must be a gain, and leave some time"
            );
        }
    }

    private void CheckStepCosts(string key, List<PowerupBuildingLevelData> rows, int steps)
    {
        if (BuildingPowerupUpgradeService.LaneInKey(key) is not null)
            RequireTexts(key, ".name");
        Require(
            rows.Select(row => row.Level).SequenceEqual(Enumerable.Range(2, steps)),
            $"{key} needs a power-up cost for each level from 2 to {steps + 1}"
        );
        Require(
            rows.TrueForAll(row => row.Requirements is [_, ..] cost && cost.TrueForAll(IsBlueprint)),
            $"{key}'s power-ups must cost blueprints"
        );

        bool IsBlueprint(Requirement requirement) =>
            requirement is ItemRequirement cost
            && m_items.Exists(item => item.Id == cost.ItemId && item.ItemType == ItemType.BLUEPRINTS);
    }
}
