using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Gifts;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Hud.Settings;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Services.Reviews;
using Solmira.Resort.UI.Widgets;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The city's HUD and the screens that belong to no feature.</summary>
internal sealed class HudPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("hud", Tour), ResortPage.Tour("hud-full", Fullest)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        Widgets(game, shoot);
        Help(game, shoot);
        Notices(game, shoot);
    }

    /// <summary>All that the HUD can hold at once, in the smallest wide window and in a narrow one.</summary>
    private static void Fullest(GameDriver game, Action<string> shoot)
    {
        game.HasEvents = true;
        while (game.Levels.CurrentLevel < 7)
        {
            game.GainLevel();
            game.Wait(1);
            game.HearOut();
        }
        foreach (var feature in FeatureKeys.All.Except([FeatureKeys.DAILY_REWARDS]))
            game.UnlockFeature(feature);
        game.Ranks.DebugSetResortLevel(9);
        game.Give("soft_currency", 1_234_567);
        game.Give("hard_currency", 12_345);
        game.Give("welcome_token", 10);
        game.RestartInResort(TimeSpan.FromHours(13));
        game.AwaitEvents();
        game.HearOut();
        game.StartQuests("heatwave", "flowers", "orchard", "wagon", "front_desk", "lemonade_round!");
        Reward[] offers =
        [
            new PiggyBankReward(1),
            new SpecialOfferReward(2),
            new ChainOfferReward("garden_trail"),
            new ChainOfferReward("tea_trail"),
        ];
        foreach (var offer in offers)
        {
            game.StartOffer(offer);
            game.Resolve<ScreenManager>().GetLastScreen()?.Hide();
            game.Wait(1);
        }
        foreach (var (width, height) in new[] { (1280, 720), (1024, 768) })
        {
            game.Resize(width, height);
            game.Wait(2);
            shoot($"{width}x{height}");
        }
    }

    private static void Widgets(GameDriver game, Action<string> shoot)
    {
        game.GainXp(12);
        game.Give("soft_currency", 11880);
        game.Wait(1.5);
        shoot("home");
        game.Ranks.DebugSetResortLevel(9);
        game.OpenFactory("greenhouse");
        game.QueueProducts("mint");
        game.CloseFactory();
        game.Sleep(TimeSpan.FromMinutes(1));
        game.Tap("Grow");
        game.Wait(3);
        game.Tap("Grow");
        game.Wait(0.12);
        shoot("greenhouse");
        game.Tap("Settings");
        ShootAndClose(game, () => shoot("settings"));
    }

    private static void Help(GameDriver game, Action<string> shoot)
    {
        game.OpenStorage();
        game.Wait(1);
        shoot("help-button");
        game.Tap("HowTo");
        ShootAndClose(game, () => shoot("help"));
        game.Key(Key.Escape);
        game.OpenRanks();
        game.Tap("HowTo");
        ShootAndClose(game, () => shoot("help-ranks"));
        game.Key(Key.Escape);
    }

    private static void Notices(GameDriver game, Action<string> shoot)
    {
        var screens = game.Resolve<ScreenManager>();
        game.Levels.UpdateRewardsVersion();
        ShootAndClose(game, () => shoot("update"));
        var rewards = game.Resolve<LevelUpManager>().GetLevelRewards(1, LevelType.PlayerLevel);
        screens.GetScreen<RetroactiveScreen>().Show(new(rewards));
        ShootAndClose(game, () => shoot("retroactive"));
        screens.GetScreen<RateMeScreen>().Show(new(LootBoxService.ClaimerInfo));
        ShootAndClose(game, () => shoot("rate-me"));
        game.Tap("Settings");
        screens.GetScreen<SettingsScreen>().Node.Spawn<InternalLoadingView>(InternalLoadingView.Template(out _)).Show();
        ShootAndClose(game, () => shoot("waiting"));
    }

    private static void ShootAndClose(GameDriver game, Action shoot)
    {
        game.Wait(1.2);
        shoot();
        game.Key(Key.Escape);
        game.Wait(0.5);
    }
}
