using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Solmira.Game.Tests.Content;

public sealed class ContentTests : IDisposable
{
    private const string RIG_WITHOUT_HIT = """{ "clips": { "BasicAttack": { "length": 1 } } }""";

    private static readonly (string Problem, Action<ContentFiles> Damage)[] s_damages =
    [
        ("text unit.bossklak.nickname is missing", files => files.Texts.Remove("unit.bossklak.nickname")),
        (
            "text tooltip.stage_fp_04_3.description is missing",
            files => files.Texts.Remove("tooltip.stage_fp_04_3.description")
        ),
        ("orchard has no row in the table factory", files => files.Row("factory", "orchard").Remove()),
        (
            "the row of oil_press must have the id, key and kind of its model",
            files => files.Row("factory", "oil_press")["$type"] = "FactoryData"
        ),
        (
            "product 11 is used twice",
            files => files.Row("factory", "orchard")["levels"]!["1"]![0]!["rewards"]![0]!["p1"] = 11
        ),
        (
            "the boards of tea_fair differ from the calendar's",
            files => files.Json("config/events")[0]!["Boards"]![0]!["ItemKey"] = "mint"
        ),
        (
            "the token of tea_board must be a currency of tea_fair",
            files => files.Row("item", "tea_token")["event_id"] = "tea"
        ),
        (
            "a missing tea_token must cost at least a gem",
            files => files.Row("item", "tea_token").Remove("missing_cost_hard_currency")
        ),
        (
            "the starter event must be granted once, retroactively, with the feature",
            files => files.Json("config/remote-settings")["starter_event"] = "booster"
        ),
        ("quest orchard is missing", files => files.Row("quest", "orchard").Remove()),
        (
            "nothing uses conversation quest.dialog_force_goal.1.1.orchard",
            files => files.Row("quest", "orchard").Remove("goals")
        ),
        ("nothing gives the relic pearl_shell", files => files.Row("quest", "sailing_club").Remove("rewards")),
        (
            "quest heatwave: a timer and extra rewards go together",
            files => files.Row("quest", "heatwave").Remove("extra_rewards")
        ),
        ("picture skills/oru-ultimate is missing", files => files.Pictures.Remove("skills/oru-ultimate")),
        ("picture projectiles/arrow is missing", files => files.Pictures.Remove("projectiles/arrow")),
        ("view Hitt is missing", files => files.Row("battleeffects", "glof_attack")["resource"] = "Hitt"),
        (
            "Damage of fireball needs a view that shows a number",
            files => files.Row("battleeffects", "fireball")["resource"] = "Summon"
        ),
        (
            "view Stun lasts, so Damage of glof_ultimate needs a duration",
            files => files.Row("battleeffects", "glof_ultimate")["resource"] = "Stun"
        ),
        (
            "text playerspell.heal.effect says 30%, which is no figure of heal",
            files => files.Row("battleeffects", "heal")["value"] = 50
        ),
        (
            "the offer tea_time claims to have cost more than its parts",
            files => files.Row("specialoffers", "tea_time")["discount"] = 60
        ),
        (
            "the offer tea_time would open by itself again after a player has declined it",
            files => files.Row("specialoffers", "tea_time")["is_pop_up"] = true
        ),
        (
            "visitors ask for mint_bonbon before there was time to get a sweet_kitchen",
            files => files.Row("item", "mint_bonbon")["algorithm_level"] = 5
        ),
        ("Freeze of frost is no kind of effect", files => files.Row("battleeffects", "frost")["type"] = "Freeze"),
        ("nothing uses effect kind Leap", files => files.RemoveAllWith("Leap")),
        (
            "PiercingAttack of fenna_special needs a straight projectile",
            files => files.Row("battleeffects", "fenna_special")["projectile_resource"] = "spore"
        ),
        ("rig of Glof is missing", files => files.FindRig = _ => null),
        ("rig bare lacks the clip Die", files => files.FindRig = BareRig),
        ("rig bare lacks the event Action_BasicAttack", files => files.FindRig = BareRig),
        ("skill slinger_special has no effect", files => files.Row("battleeffects", "slinger_special").Remove()),
        (
            "nothing uses skill marlo_special_after",
            files => files.Row("battleeffects", "marlo_special")["type"] = "Dash"
        ),
        ("nothing uses area HorizontalFront", files => files.RemoveAllWith("HorizontalFront")),
        ("nothing uses finder FarthestEnemy", files => files.RemoveAllWith("FarthestEnemy")),
        ("nothing uses trigger Death", files => files.RemoveAllWith("Death")),
        ("nothing uses enemy boss_klak", files => files.Row("battlestages", "stage_fp_05").Remove()),
        (
            "Damage of fireball needs an attacker and has none",
            files => files.Row("battleeffects", "fireball")["value_type"] = "AttackMultiplier"
        ),
        (
            "glof needs an entry for every level and priced star, in order",
            files => files.Row("battlecharacter", "glof")["character_stats"]![4]!.Remove()
        ),
        (
            "stage_fp_01 needs four figures for each of its rounds",
            files => FirstStage(files)["round_mana"]!.Last!.Remove()
        ),
        ("reward stage_fp_01_coins gives nothing", files => FirstStage(files)["rewards"]![0]!["bonus_quantity"] = 0),
        (
            "stage_fp_01 round 1: boss_klak comes too early for a boss",
            files => FirstStage(files)["stage_nodes"]![0]!["key"] = "boss_klak"
        ),
        ("stage_fp_01 round 2: Rock is on the player's half", files => AddRocks(files, (1, 1))),
        ("stage_fp_01 round 2 has cells that rocks cut off", files => AddRocks(files, (6, 0), (6, 1), (7, 1))),
        ("conversation story.toll is missing", files => ((JObject)Dialogues(files)).Remove("story.toll")),
        ("text unit.klak.name is missing", files => Dialogues(files)["story.toll"]![0]!["actor2_key"] = "klak"),
        ("rig glof lacks the clip wink", files => Dialogues(files)["story.toll"]![1]!["actor1_expression"] = "wink"),
        ("story.toll has a line of no kind", files => Dialogues(files)["story.toll"]![0]!["is_minidialog"] = "Big"),
        ("text cinematic.acts.act_2.title is missing", files => files.Texts.Remove("cinematic.acts.act_2.title")),
        ("text cinematic.intro.hero is missing", files => files.Texts.Remove("cinematic.intro.hero")),
        (
            "intro_cinematic: nothing answers Shrine.dust.play",
            files => FirstClip(files)["events"]!["Shrine.dust.play"] = new JArray(1)
        ),
        ("intro_cinematic: nobody is moved by sunni.x", files => FirstClip(files)["sunni.x"] = "0 0"),
        (
            "level 2: a feature must be retroactive",
            files => files.Json("data/level up")[1]!["rewards"]![1]!["is_retroactive"] = false
        ),
        (
            "resort level 4 is out of order or takes nothing",
            files => files.Json("data/resort level")[3]!["experience"] = 0
        ),
        (
            "greenhouse has a gap in its levels",
            files => ((JObject)files.Row("building", "greenhouse")["levels"]!).Remove("1")
        ),
        ("orchard is on sale unlocked, so buying would upgrade it", files => PutOnSale(files, "orchard")),
        ("bench can be stored, so it needs a shop item", files => files.Row("shopitem", "bench").Remove()),
        (
            "temple_ruins needs a level in its shop item",
            files => files.Row("shopitem", "temple_ruins").Remove("requirements")
        ),
        (
            "daily task tea_time: its bonus is out of reach",
            files => files.Row("daily task", "tea_time")["required_tasks"] = 6
        ),
        (
            "daily task tea_time takes lemonade, which a quest asks for",
            files => files.Row("daily task", "tea_time")["goals"]![3]!["p1"] = "lemonade"
        ),
        (
            "the card coins_2 sells a gem for other than 100 to 125 coins",
            files =>
                files.Json("data/iapstores").Single(card => (string?)card["unique_key"] == "coins_2")[
                    "item_reward_quantity"
                ] = 2500
        ),
        (
            "the goal COLLECT_ITEM_planks_ of tea_time cannot be done",
            files => files.Row("daily task", "tea_time")["goals"]![0]!["p1"] = "planks"
        ),
    ];

    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheContentIsCompleteAndKeepsTheRules()
    {
        var problems = ContentCheck.FindProblems(new ContentFiles());

        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void DamageIsFoundAndNamed() =>
        Assert.All(
            s_damages,
            row =>
            {
                var files = new ContentFiles();
                row.Damage(files);
                Assert.Contains(row.Problem, ContentCheck.FindProblems(files));
            }
        );

    [Fact]
    public void AMisspeltMemberIsNotTakenForADefault()
    {
        var files = new ContentFiles();
        files.Row("battleeffects", "frost")["duraton"] = 4;

        var error = Assert.Throws<JsonSerializationException>(() => ContentCheck.FindProblems(files));
        Assert.Contains("duraton", error.Message);
    }

    private static Rig BareRig(string key) => new("bare", """<svg viewBox="0 0 256 256"/>""", RIG_WITHOUT_HIT, _ => "");

    private static JToken Dialogues(ContentFiles files) => files.Json("text/dialogues/english");

    private static JToken FirstClip(ContentFiles files) =>
        files.Json("cinematics/intro_cinematic")["clips"]!["paradise"]!;

    private static void PutOnSale(ContentFiles files, string key)
    {
        files.Row("building", key)["is_unlocked"] = true;
        files.Row("shopitem", key).Remove("visibility_state");
    }

    private static JObject FirstStage(ContentFiles files) => files.Row("battlestages", "stage_fp_01");

    private static void AddRocks(ContentFiles files, params (int X, int Y)[] cells)
    {
        foreach (var (x, y) in cells)
            ((JArray)FirstStage(files)["stage_nodes"]!).Add(
                JObject.Parse($$"""{ "round": 2, "index": [{{x}}, {{y}}], "type": "BattleEffect", "key": "Rock" }""")
            );
    }
}
