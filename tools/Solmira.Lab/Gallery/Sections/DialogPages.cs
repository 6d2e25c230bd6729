using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Feedback;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Lab.Gallery.Sections;

/// <summary>The dialogs and the feedback that all features share.</summary>
internal sealed class DialogPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Game("dialogs/quit", AskToQuit),
            Page("dont-show-again", ShowQuestion),
            Page("tooltip", HoldReward),
            Page("feedback", ShowFeedback),
        ];

    private static GalleryPage Page(string name, Action<GameDriver> pose) =>
        GalleryPage.Scene($"dialogs/{name}", Stage.Screens, pose + (game => game.Wait(0.4)));

    private static void AskToQuit(GameDriver game)
    {
        game.Load();
        game.Key(Key.Escape);
        game.Wait(0.4);
    }

    private static void ShowQuestion(GameDriver game)
    {
        var question = new GenericScreenData(
            null,
            () => { },
            "Sell this hero?",
            "You get back the mana that you spent."
        )
        {
            UseLocalizedText = false,
            OnDontShowAgainCallback = () => { },
        };
        game.Resolve<ScreenManager>()
            .GetScreen<GenericScreen>()
            .Show(game.Resolve<GenericScreenController.Factory>().Create(question));
    }

    private static void HoldReward(GameDriver game)
    {
        var reward = AddCoins(game).Solid().AddComponent(new TooltipGenericShower());
        reward.SetInfo("Sun coins", "The island's currency. Heroes train harder when they are paid in it.");
        game.Press(reward);
    }

    private static void ShowFeedback(GameDriver game)
    {
        foreach (var style in Enum.GetValues<FontStyleType>())
        {
            var place = new Vector2((int)style % 4 * 420 - 560, 300 - (int)style / 4 * 150);
            game.Resolve<FloatingText.PoolManager>()
                .Create(new($"{style}", place) { FontStyle = style, FontSize = 40 });
        }
        var coin = new ExplosionData(new Vector2(72), AssetService.ROOT + "ui/icons[coin]");
        game.Resolve<ExplosionManager>().Explode(coin, default, AddCoins(game), 10, new() { IsFromMiddle = true });
    }

    private static Node AddCoins(GameDriver game)
    {
        var coins = Kit.Icon("coins", 120).Anchored(Anchor.Left, Theme.MARGIN);
        game.Resolve<Node>(ScreenModuleInstaller.SAFE_AREA).Add(coins);
        return coins;
    }
}
