using Solmira.Campaign.Battle.Shop;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>The shelf in all its states, and the info box of every hero.</summary>
internal sealed class ShopPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [GalleryPage.Tour("shop/shelf", Shelf), GalleryPage.Tour("shop/info", InfoBoxes)];

    private static void Shelf(GameDriver game, Action<string> shoot)
    {
        Prepare(game, mana: 21, "glof", "fenna", "pemba", "skulk", "arcila");
        Show("card-selected", () => game.Tap("Card glof"));
        Show("buying", () => game.Tap("Cell 3,2"), seconds: 0.35);
        game.Tap("Card glof");
        Show("enhanced", () => game.Tap("Enhance"), seconds: 1.5);
        Show("highest-level", () => game.Tap("Enhance"), seconds: 1.5);
        game.Tap("Cell 0,0");
        game.Press("Card fenna");
        Show("card-lifted", () => game.MoveTo("Cell 4,4"));
        Show("card-dragged", () => game.MoveTo("Cell 1,1"));
        Show("upgrade-sign", game.Release, seconds: 1.5);
        game.Press("Cell 1,1");
        Show("hero-dragged", () => game.MoveTo("Cell 2,3"));
        Show("sell-zone", () => game.MoveTo("Sell zone"));
        game.MoveTo("Cell 1,3");
        game.Release();
        game.Buy("pemba", 0, 2);
        game.Wait(1.5);
        Show("enemy", () => game.Tap("Cell 5,2"));
        Show("refused", () => game.Buy("arcila", 2, 0));
        Show("fight", game.Ready, seconds: 5);

        void Show(string name, Action move, double seconds = 0.4)
        {
            move();
            game.Wait(seconds);
            shoot(name);
        }
    }

    private static void InfoBoxes(GameDriver game, Action<string> shoot)
    {
        Prepare(game, mana: 6, "glof");
        foreach (var (index, hero) in game.Units.AllyUnitDatas.Index())
        {
            game.Resolve<BattleShopCharacterHUD>().SetCharacters(new[] { hero }.ToDictionary(data => data.Key));
            game.Spawn(new Piece(hero.Key, index % 4, 1 + index / 4 * 2));
            game.Tap($"Card {hero.Key}");
            game.Wait(0.6);
            shoot(hero.Key);
        }
    }

    private static void Prepare(GameDriver game, int mana, params string[] deck)
    {
        game.Load();
        game.SetDeck(deck);
        game.SetUpFight(
            new FightPlan([], [new("tusker", 5, 2), new("grunt", 6, 1), new("slinger", 7, 3)])
            {
                Mana = mana,
                EnemyHealth = 4,
            }
        );
        game.Wait(2);
    }
}
