using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Tooltips;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>Every form of the resort's shared cells, prices and tooltips.</summary>
internal sealed class CellPages : IGallerySection
{
    private const int MINT = 10;
    private const int BUNGALOW = 30;
    private static readonly FeatureUnlockReward s_feature = new() { FeatureKey = FeatureKeys.CARGO_SHIP };

    private static readonly Reward[] s_rewards =
    [
        new ItemReward(1, 1250),
        new ItemReward(2, 5),
        new ItemReward(24, 3),
        new ExperienceReward(36),
        new ShopItemReward(BUNGALOW, 1, null),
        new ProfileAvatarReward("avatar_teapot"),
        s_feature,
    ];

    public IEnumerable<GalleryPage> Pages() =>
        [
            ResortPage.Tour("cells-rewards", Rewards),
            ResortPage.Tour("cells-requirements", Requirements),
            ResortPage.Tour("cells-jobs", Jobs),
        ];

    private static void Rewards(GameDriver game, Action<string> shoot)
    {
        var items = new CellList<ItemView>(() => ResortKit.Item(out _));
        var cards = new CellList<LevelUpRewardView>(LevelUpRewardView.Template);
        game.Exhibit(Kit.Row().With(items), ResortKit.Rewards(out var rewards), Kit.Row().With(cards));
        var bungalow = game.Resolve<IShopItemManager>().GetShopItemById(BUNGALOW);
        items.Show<Action<ItemView>>(
            [
                view => view.Construct(game.Item("mint"), "x3"),
                view => view.Construct(new ItemViewParam(game.Item("lemon"), Alpha: 0.3f, DisableBG: true)),
                view =>
                    view.Construct(new ItemViewParam(game.Item("island_cake"), "x1", EventItem: game.Item("sun_mask"))),
                view => view.ConstructForProfileAvatarReward(new("avatar_parrot")),
                view => view.ConstructForLootboxScreen(3, bungalow, null, forceBgActive: true),
                view => view.ConstructForLootboxScreen(1, null, s_feature),
                view => view.ConstructForLootboxScreen(new EventData()),
            ],
            (view, fill) => fill(view)
        );
        rewards.Show([.. s_rewards, new ItemReward(MINT, 2)]);
        rewards.Shown.Last().SetClaimable(false);
        cards.Show(s_rewards, (card, reward) => card.Construct(reward));
        Hold(game, rewards.Shown.ElementAt(4), () => shoot("building"));
        Hold(game, cards.Shown.Last(), () => shoot("feature"));
    }

    private static void Requirements(GameDriver game, Action<string> shoot)
    {
        game.EmptyStorage();
        game.Give("mint", 3);
        game.Give("hard_currency", 30);
        game.Give("speed_up_product_coupom", 1);
        CellList<ItemRequirementView>[] rows = [new(Cell), new(Cell)];
        game.Exhibit(
            Kit.Row().Gap(30).With(rows[0]),
            Kit.Row().Gap(30).With(rows[1]),
            Kit.Row(ResortKit.RequirementBox(out var level), ResortKit.RequirementBox(out var rank)),
            Kit.Row(
                ResortKit.Host("bruna", out _, 240),
                ResortKit.Countdown(out var countdown),
                ResortKit.GemPrice(out var gems),
                ResortKit.Coupon(ItemID.Speed_Up_Product_Coupom, out _),
                Kit.Button(ButtonStyle.Primary, out _, ResortKit.Price(out var coins)),
                ResortKit.Clock(out var clock)
            )
        );
        FillEveryForm(rows[0], game.Item("mint"), quantity: 1);
        FillEveryForm(rows[1], game.Item("mint"), quantity: 1200);
        level.Construct("Level", 12, true, false);
        rank.ConstructForShopScreen(5, false, true);
        countdown.Show(TimeSpan.FromSeconds(760), TimeSpan.FromSeconds(1200));
        clock.Show(TimeSpan.FromHours(6.2));
        coins.ConstructForShopItemView(game.Item("soft_currency"), 1800);
        gems.Price = 4;
        game.Tap(gems);
        game.Wait(0.5);
        shoot("spend");
        game.Tap(level);
        Hold(game, rows[1].Shown.Last(), () => shoot("rank"));

        static Node Cell() => ResortKit.Requirement(out _);
    }

    private static void FillEveryForm(CellList<ItemRequirementView> row, IItem item, int quantity) =>
        row.Show<Action<ItemRequirementView>>(
            [
                view => view.Construct(new ItemRequirement(item.Id, quantity)),
                view => view.Construct(new ItemRequirement(item.Id, quantity), useCheckmark: false),
                view => view.ConstructForCargoShipPopupScreen(new(item.Id, quantity), true),
                view => view.ConstructForCargoShipScreen(new(item.Id, quantity), true),
                view => view.Construct(item, quantity),
                view => view.ConstructTradingPost(item, quantity),
                view => view.ConstructForShopItemView(item, quantity),
                view => view.ConstructForUpgradeBuildingScreen(item, quantity),
                view => view.ConstructPlayerLevel(new(Math.Min(quantity, 12))),
                view => view.ConstructResortLevelRequirementView(new(Math.Min(quantity, 8))),
            ],
            (view, fill) => fill(view)
        );

    private static void Jobs(GameDriver game, Action<string> shoot)
    {
        game.Give("lemon", 5);
        Requirement[] needs = [new ItemRequirement(14, 2), new ItemRequirement(MINT, 9), new PlayerLevelRequirement(4)];
        var lemonade = game.Item("lemonade");
        game.Exhibit(Kit.Row(Card(out var factory), Card(out var workshop), Card(out var locked)));
        factory.SetInfo(lemonade.Name, 5400, lemonade.Id, needs, isLocked: false);
        workshop.SetInfo(lemonade.Name, 90, lemonade.Id, needs, false, type: TooltipType.RequirementAndProduced);
        locked.SetInfo(lemonade.Name, 90, lemonade.Id, needs, isLocked: true);
        Hold(game, factory, () => shoot("ingredients"));
        Hold(game, workshop, () => shoot("product"));
        Hold(game, locked, () => shoot("locked"));

        static Node Card(out TooltipRequirementShower shower) =>
            Kit.Icon("resort/goods/lemonade", 150).Solid().With(shower = new TooltipRequirementShower());
    }

    private static void Hold(GameDriver game, Component held, Action meanwhile)
    {
        game.Press(held);
        game.Wait(0.7);
        meanwhile();
        game.Release();
    }
}
