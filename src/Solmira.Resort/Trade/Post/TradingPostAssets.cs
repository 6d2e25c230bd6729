using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Loading;
using Solmira.Resort.Trade.Post.Screens;

namespace Solmira.Resort.Trade.Post;

/// <summary>The post's cards and visitors.</summary>
internal static class TradingPostAssets
{
    public const string ART = "resort/places/post/";

    private const string NEXT_SLOT = "UI/Screens/TradingPost/Prefabs/TradeDealViewNextSlotUnlock.prefab";

    private const float VISITOR_SIZE = 490;

    /// <summary>
    /// The visitors by id, and how far each stands aside. Finn comes in person, under his id as a resident, since a quest
    /// asks for trades with him, and keeps his snout clear of his bubble.
    /// </summary>
    private static readonly (string Rig, float Size, float Aside)[] s_visitors =
    [
        ("guest_sunhat", VISITOR_SIZE, 0),
        ("guest_sailor", VISITOR_SIZE, 0),
        ("guest_cat", VISITOR_SIZE, 0),
        ("guest_redhead", VISITOR_SIZE, 0),
        ("finn", 390, 20),
        ("guest_puffs", VISITOR_SIZE, 0),
    ];

    private static readonly Dictionary<string, string> s_cards = new()
    {
        ["deal_normal"] = "card",
        ["deal-complete"] = "card-met",
        ["deal_normal-selected"] = "card-chosen",
        ["deal-complete-selected"] = "card-met-chosen",
    };

    extension(AssetService assets)
    {
        public Sprite? GetTradingPostCardBG(bool isCompleted) =>
            assets.GetSprite(CardPath(isCompleted ? "deal-complete" : "deal_normal"));

        public Sprite? GetTradingPostCardBGSelected(bool isCompleted) =>
            assets.GetSprite(CardPath(isCompleted ? "deal-complete-selected" : "deal_normal-selected"));

        public Func<Node>? GetTradeDealUnlockAtLevelPrefab() => assets.GetTemplate(NEXT_SLOT);
    }

    public static void Register(AssetCatalogue catalogue)
    {
        const string ROOT = AssetService.ROOT;
        catalogue.AddTemplate(ROOT + NEXT_SLOT, TradeDealUnlockAtLevel.Template);
        foreach (var (name, art) in s_cards)
            catalogue.Add(ROOT + CardPath(name), Art.Get(ART + art));
        foreach (var (id, (rig, size, aside)) in s_visitors.Index())
            catalogue.AddTemplate(
                ROOT + ActorAssets.VisitorPath($"{id}"),
                () =>
                    TradingPostVisitor.Template(id, Rigs.Get(ResortArt.FOLDER + rig), size).Pinned(Anchor.Center, aside)
            );
    }

    private static string CardPath(string name) => $"ui/screens/tradingpost/sprites[{name}]";
}
