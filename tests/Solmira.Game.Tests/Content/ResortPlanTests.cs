using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Solmira.Game.Tests.Content;

/// <summary>docs/resort.md copies figures from the tables. Its rows must still say what the tables say.</summary>
public sealed class ResortPlanTests
{
    private const int LAST_LEVEL = 25;

    private const int FIRST_BLUEPRINT = 226;

    private static readonly Dictionary<int, string> s_units = new()
    {
        [1] = "",
        [2] = " gems",
        [60] = " planks",
        [61] = " nails",
        [62] = " paint",
        [63] = " axes",
        [64] = " compasses",
        [65] = " spyglasses",
    };

    private readonly JArray m_producers = Table("factory");
    private readonly JArray m_wares = Table("shopitem");
    private readonly Dictionary<int, JToken> m_items = Table("item").ToDictionary(row => (int)row["id"]!);
    private readonly Dictionary<int, JToken> m_buildings = Table("building").ToDictionary(row => (int)row["id"]!);

    [Fact]
    public void ThePlanSaysWhatTheTablesSay()
    {
        var plan = File.ReadAllLines(Path.Combine(ContentFolder.Find(), "..", "docs", "resort.md"));
        (string Row, string Figures)[] facts =
        [
            .. Goods(),
            .. WorthOfGems(),
            .. Producers(),
            .. Buildings(),
            .. Decorations(),
            .. Lands(),
            .. Blueprints(),
            .. Levels(),
            .. Gifts(),
            .. Rivals(),
        ];
        var stale = facts.Where(fact => !Array.Exists(plan, line => Says(line, fact)));
        Assert.Empty(stale.Select(fact => $"{fact.Row} ...{fact.Figures}"));
    }

    private static bool Says(string line, (string Row, string Figures) fact) =>
        line.StartsWith(fact.Row, StringComparison.Ordinal)
        && line.IndexOf(fact.Figures, StringComparison.Ordinal) is >= 0 and var start
        && !char.IsDigit(line.ElementAtOrDefault(start + fact.Figures.Length));

    private IEnumerable<(string, string)> Goods() =>
        from job in m_producers.SelectMany(producer => producer["levels"]!["1"]!)
        let item = m_items[(int)job["id"]!]
        where item["event_id"] is null
        let inputs = Needs(job).Select(need => (need.Amount > 1 ? $"{need.Amount} " : "") + m_items[need.Id]["key"])
        select (
            $"| {item["id"]} | `{item["key"]}`",
            Cells(
                job["requirements"]![0]!["quantity"],
                Time(job["time_to_complete"]),
                string.Join(", ", inputs),
                item["base_price"],
                item["base_xp"]
            )
        );

    private static IEnumerable<(string, string)> WorthOfGems()
    {
        var packs = Table("iapstores").Where(card => (string?)card["store_group"] == "soft_currency");
        var waits = Table("speed up")
            .Where(row => (string?)row["type"] == "FACTORY_GOODS" && (int)row["seconds"]! > 10);
        yield return ("| Coins |", List(packs, "item_reward_quantity", pack => Number(pack["requirement_quantity"])));
        yield return ("| Time |", List(waits, "cost", wait => Time(wait["seconds"])));

        static string List(IEnumerable<JToken> rows, string amount, Func<JToken, string> target) =>
            string.Join(", ", rows.Select(row => $"{Number(row[amount])} for {target(row)}"));
    }

    private IEnumerable<(string, string)> Producers() =>
        from row in m_producers
        let shelves = row["initial_shelve_slots"]
        let currency = (int)row["item_id_to_buy_slot"]! == 1 ? "coins" : "gems"
        select (
            $"| `{row["key"]}` |",
            Cells(
                $"{row["initial_queue_slots"]} to {row["max_slots"]}{(shelves is null ? " machines" : "")}",
                $"{string.Join(", ", row["price_by_slot"]!.Select(Number))} {currency}",
                shelves
            )
        );

    private IEnumerable<(string, string)> Buildings() =>
        from ware in m_wares
        let model = m_buildings[(int)ware["id"]!]
        let work = model["levels"]!["1"]!
        // The reception is restored in two stages, which its row tells in words.
        where work["duration"] is not null && model["levels"]!["-1"] is null
        let isRuin = (string?)ware["visibility_state"] == "NEVER"
        let costs = isRuin ? [Cost(work, " and ")] : new[] { Cost(ware, " and "), Cost(work, ", ") }
        select (
            $"| {ware["id"]} | `{ware["key"]}`",
            Cells([
                Level(ware),
                .. costs,
                Time(work["duration"]),
                model["xp_from_buying"],
                Appeal(ware),
                .. isRuin ? [] : new[] { Limits(ware) },
            ])
        );

    private IEnumerable<(string, string)> Decorations() =>
        from ware in m_wares
        where (string?)ware["category"] == "Decorations" && ware["visibility_state"] is null
        let cost = Cost(ware, " and ")
        select (
            $"| `{ware["filter_category"]}` |",
            $"`{ware["key"]}` {Level(ware)}, {(cost is "" ? "free" : cost)}, {Appeal(ware)}"
        );

    private static IEnumerable<(string, string)> Lands() =>
        from land in Table("neighborhood")
        let needs = (land["requirements"] ?? new JArray()).Select(need =>
            (string?)need["$type"] switch
            {
                "PlayerLevelRequirement" => $"level {need["quantity"]}",
                "ResortLevelRequirement" => $"resort level {need["quantity"]}",
                _ when (int)need["p1"]! == 1 => $"{Number(need["quantity"])} coins",
                _ => $"{need["quantity"]}{s_units[(int)need["p1"]!]}",
            }
        )
        select ($"| {land["id"]} | `{land["key"]}` |", Cells(string.Join(", ", needs)));

    /// <summary>Those of the factories, which have the most levels.</summary>
    private static IEnumerable<(string, string)> Blueprints()
    {
        var levels = Table("powerupbuildinglevel").Where(row => (string?)row["key"] == "tea_house").ToList();
        foreach (var (index, color) in new[] { "Blue", "Green", "Purple", "Golden" }.Index())
            yield return ($"| {color} |", Cells([.. levels.Select(row => AmountOf(row, FIRST_BLUEPRINT + index))]));

        static object? AmountOf(JToken row, int blueprint) =>
            row["requirements"]!.FirstOrDefault(need => (int)need["p1"]! == blueprint)?["quantity"];
    }

    private static IEnumerable<(string, string)> Levels()
    {
        var experience = Table("level up").Select(row => row["experience"]).ToArray();
        var ranks = Table("resort level");
        yield return ("| XP to the next |", Cells(experience[..13]));
        yield return ("| XP to the next |", Cells(experience[13..]));
        yield return ("| Appeal to the next |", Cells([.. ranks.Select(row => row["experience"])]));
        yield return ("| Walkers |", Cells([.. ranks.Select(row => row["visitors"])]));
    }

    /// <summary>Of the trading post: how many deals each takes.</summary>
    private static IEnumerable<(string, string)> Gifts() =>
        from gift in Table("dispensaryMilestonesRewards")
        group gift["milestone"] by (string?)gift["key"] into goals
        let set = Table("dispensarymilestones").First(set => (string?)set["key"] == goals.Key)
        group set by string.Join(", ", goals) into sets
        let first = sets.Min(set => (int)set["min_level"]!)
        let last = sets.Max(set => (int)set["max_level"]!)
        select ($"| {(last > LAST_LEVEL ? $"from {first}" : $"{first}-{last}")} |", Cells(sets.Key));

    private static IEnumerable<(string, string)> Rivals() =>
        from race in Rows("config/regattas")
        let scores = race["RivalScores"]!.Values<int>().ToList()
        select ("The residents' guilds finish with ", $"{string.Join(", ", scores.SkipLast(1))} and {scores[^1]}");

    private static JArray Table(string name) => Rows($"data/{name}");

    private static JArray Rows(string path) =>
        JArray.Parse(File.ReadAllText(Path.Combine(ContentFolder.Find(), $"{path}.json")));

    private static IEnumerable<(int Id, int Amount)> Needs(JToken row) =>
        from need in row["requirements"] ?? new JArray()
        where (string?)need["$type"] == "ItemRequirement"
        select ((int)need["p1"]!, (int)need["quantity"]!);

    private static string Level(JToken ware) =>
        ware["shop_item_limit"]![0]!["resort_level"] is { } rank
            ? $"resort {rank}"
            : $"{ware["shop_item_limit"]![0]!["player_level"]}";

    private static int Appeal(JToken ware) => ware["rewards"]?.Sum(reward => (int)reward["quantity"]!) ?? 0;

    private static string Cost(JToken row, string separator) =>
        string.Join(separator, Needs(row).Select(need => Number(need.Amount) + s_units[need.Id]));

    /// <summary>Such as "2; 3 from 4; 5 from 10".</summary>
    private static string Limits(JToken ware)
    {
        var text = "";
        var last = 0;
        foreach (var row in ware["shop_item_limit"]!)
        {
            var (level, amount) = ((int)row["player_level"]!, (int)row["total_amount"]!);
            if (amount != last)
                text += last == 0 ? $"{amount}" : $"; {amount} from {level}";
            last = amount;
        }
        return text;
    }

    private static string Cells(params IEnumerable<object?> cells) =>
        string.Concat(cells.Select(cell => Number(cell) is { Length: > 0 } text ? $" {text} |" : " |"));

    private static string Number(object? cell) =>
        int.TryParse($"{cell}", out var number) ? number.ToString("N0", CultureInfo.InvariantCulture) : $"{cell}";

    private static string Time(JToken? seconds) =>
        (int?)seconds switch
        {
            null => "",
            var whole when whole % 3600 == 0 => $"{whole / 3600} h",
            var whole when whole % 60 == 0 => $"{whole / 60} min",
            var whole => $"{whole} s",
        };
}
