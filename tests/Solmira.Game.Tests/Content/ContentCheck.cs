using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Effects;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;

namespace Solmira.Game.Tests.Content;

/// <summary>Walks the tables and lists what is named and missing, breaks a rule of the code, or is never used.</summary>
internal sealed partial class ContentCheck(ContentFiles files)
{
    private readonly List<Item> m_items = files.Table<Item>("item");
    private readonly List<PlayerBattleUnitData> m_heroes = files.Table<PlayerBattleUnitData>("battlecharacter");
    private readonly List<EnemyBattleUnitData> m_enemies = files.Table<EnemyBattleUnitData>("battleenemy");
    private readonly List<BattleEffectsData> m_effects = files.Table<BattleEffectsData>("battleeffects");
    private readonly List<PlayerSkillsData> m_spells = files.Table<PlayerSkillsData>("battleplayerskills");
    private readonly List<BattleStageData> m_stages = files.Table<BattleStageData>("battlestages");
    private readonly List<string> m_problems = [];

    private IEnumerable<BattleUnitData> Units => [.. m_heroes, .. m_enemies];

    public static List<string> FindProblems(ContentFiles files)
    {
        var check = new ContentCheck(files);
        check.CheckItems();
        check.CheckStorage();
        check.CheckGifts();
        check.CheckGenerators();
        check.CheckUnits();
        check.CheckSkills();
        check.CheckFigures();
        check.CheckViews();
        check.CheckStages();
        check.CheckStory();
        check.CheckLand();
        check.CheckDailyRewards();
        check.CheckStore();
        check.CheckOffers();
        check.CheckDealer();
        check.CheckMail();
        check.CheckRuins();
        check.CheckMilestones();
        check.CheckHelp();
        check.CheckLevels();
        check.CheckQuests();
        check.CheckBuildings();
        check.CheckPowerups();
        check.CheckProduction();
        check.CheckHalls();
        check.CheckPeople();
        check.CheckLanes();
        check.CheckEvents();
        check.CheckFixables();
        check.CheckParty();
        check.CheckGoals();
        check.CheckDailyTasks();
        check.CheckRegattas();
        return [.. check.m_problems.Distinct()];
    }

    private void CheckItems()
    {
        RequireUnique("item id", m_items.Select(item => item.Id));
        RequireUnique("item key", m_items.Select(item => item.Key));
        Require(
            m_items.Exists(item => item is { Id: (int)ItemID.Soft_Currency, Key: ItemConstants.SoftCurrency }),
            "item 1 must be soft_currency"
        );
        foreach (var item in m_items)
        {
            RequireTexts($"item.{item.ItemType}.{item.Key}.", "name");
            RequirePicture(item.Resource is "" ? $"resort/goods/{item.Key}" : $"icons/{item.Resource}");
        }
    }

    private void Require(bool holds, string problem)
    {
        if (!holds)
            m_problems.Add(problem);
    }

    private void RequireTexts(string prefix, params string[] endings)
    {
        foreach (var key in endings.Select(ending => (prefix + ending).ToLowerInvariant()))
            Require(!string.IsNullOrWhiteSpace(files.Texts.GetValueOrDefault(key)), $"text {key} is missing");
    }

    private void RequirePicture(string key) => Require(files.Pictures.Contains(key), $"picture {key} is missing");

    private void RequireUnique<T>(string what, IEnumerable<T> values) =>
        m_problems.AddRange(
            values
                .GroupBy(value => value)
                .Where(same => same.Count() > 1)
                .Select(same => $"{what} {same.Key} is used twice")
        );

    private void RequireAllUsed<T>(string what, IEnumerable<T> all, IEnumerable<T> used) =>
        m_problems.AddRange(all.Except(used).Select(unused => $"nothing uses {what} {unused}"));
}
