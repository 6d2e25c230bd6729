using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Friends.Mailbox;
using Solmira.Resort.Friends.Messages;
using Solmira.Resort.Hud;

namespace Solmira.Game.Tests.Resort.Friends;

public sealed class MailTests
{
    private const string POSTCARD = "Wish you were here";

    [Fact]
    public void MailOpensByItselfIsReadAndPaysOnceUntilItExpires()
    {
        using var game = GameDriver.InResort();
        game.ReceiveMailOf(level: 6);
        Assert.True(HasDot(game));
        game.OpensMail = true;
        game.RestartInResort(away: TimeSpan.FromHours(5));
        game.Until("5H ago");
        game.Wait(1);
        var list = game.Resolve<MessageManager>().GetHandler<Mail>() as MailManager;
        Assert.Equal(
            [POSTCARD, "For the repairs"],
            list!.Messages.TakeWhile(mail => !mail.Collected).Select(mail => mail.Title).OrderDescending()
        );

        game.Tap(game.FindLetter("The Harbour Gazette").m_button);
        Assert.Equal($"{game.Server.Address}/news/gazette", Assert.Single(game.OpenedUrls).AbsoluteUri);

        var (postcard, coins, axes) = (game.FindLetter(POSTCARD), game.ResortCoins, game.Amount("axe"));
        Assert.Equal("/news/postcard.jpg", postcard.m_picture.Sprite!.Name);
        Assert.Equal(2, postcard.m_rewardViews.Count(cell => cell.Node.IsActive));
        Assert.True(game.Sees("+3"));
        game.DoubleClick(postcard.m_button);
        game.Wait(1);
        game.Tap(postcard.m_button);
        game.Until("Already collected");
        Assert.Equal((coins + 200, axes + 1), (game.ResortCoins, game.Amount("axe")));
        Assert.True(HasDot(game));
        game.Tap(game.FindLetter("For the repairs").m_button);
        game.Wait(1);
        Assert.False(HasDot(game));

        game.RestartInResort();
        game.Wait(2);
        Assert.Empty(game.Letters);
        game.OpenMail();
        Assert.Equal(4, game.Letters.Count);
        Assert.False(game.Sees("Collect"));
        Assert.Equal("/news/postcard.jpg", game.FindLetter(POSTCARD).m_picture.Sprite!.Name);
        Assert.Equal(coins + 200, game.ResortCoins);

        game.RestartInResort(away: TimeSpan.FromDays(31));
        game.OpenMail();
        Assert.Empty(game.Letters);

        game.Quit();
        Directory.Delete(Path.Combine(game.DataDir, "server"), recursive: true);
        game.RestartInResort();
        game.ReceiveMailOf(level: 7);
        game.Wait(1);
        Assert.Empty(game.Letters);
    }

    [Fact]
    public void ALetterComesAgainIfItsGiftsWereNeverSaved()
    {
        using var game = GameDriver.InResort();
        game.ReceiveMailOf(level: 6);
        game.SaveOnServer();
        var coins = game.ResortCoins;
        game.Saver.LockSave(); // As if it were killed after collecting.
        for (var run = 0; run < 2; run++)
        {
            game.OpenMail();
            game.Tap(game.FindLetter(POSTCARD).m_button);
            game.Wait(1);
            Assert.Equal(coins + 200, game.ResortCoins);
            game.RestartInResort();
        }
        game.OpenMail();
        Assert.True(game.FindLetter(POSTCARD).Message!.Collected);
    }

    [Fact]
    public void MailThatComesWhileThePlayerIsBusyOnlyShowsItsDot()
    {
        using var game = GameDriver.InResort();
        game.OpensMail = true;
        game.RestartInResort();
        game.OpenMail();
        Assert.Empty(game.Letters);
        game.Key(Engine.Input.Key.Escape);
        game.Wait(1);
        game.ReceiveMailOf(level: 6);
        game.Wait(1);
        Assert.Equal((true, false), (HasDot(game), game.Resolve<ScreenManager>().IsShown<MailScreen>()));

        game.OpenMail();
        game.Key(Engine.Input.Key.Escape);
        game.Wait(1);
        Assert.True(HasDot(game)); // The gifts have not been collected.
    }

    [Fact]
    public void StrangeMailDoesNoHarmAndACollectThatFailedCanBeTriedAgain()
    {
        using var server = new OwnServer();
        server.Write("pages/news/broken.png", "no picture");
        server.Write(
            "config/mail.json",
            """
            [
              { "Key": "a", "Days": 1, "Title": "Gifts", "Text": "{\"$type\":\"Mail, Other\",\"Content\":\"Enjoy\"}",
                "Picture": "/news/broken.png", "Gifts": { "9999": 1, "axe": 1, "2": -5, "1": 7 } },
              { "Key": "b", "Days": 1, "Title": "Link", "Text": "{\"$type\":\"ItemReward\"}", "Link": "file:///bin/sh", "Picture": "file:///etc/hosts" },
              { "Key": "c", "Days": 1, "Title": "Nothing", "Text": "null" },
              { "Key": "e", "Days": 1, "Title": "Gifts of tomorrow", "Text": "{\"$type\":\"Mail\",\"Content\":\"Soon\"}", "Gifts": { "9999": 1 } },
              { "Key": "d", "Days": 1, "Title": "Later", "Text": "", "From": "2999-01-01T00:00:00Z" }
            ]
            """
        );
        using var game = GameDriver.InResort(server.Launch);
        var (coins, gems) = (game.ResortCoins, game.Gems);
        game.OpenMail();
        Assert.Equal(
            ["Enjoy", "Soon", """{"$type":"ItemReward"}"""],
            game.Letters.Select(letter => letter.m_body.Text)
        );
        Assert.All(game.Letters, letter => Assert.EndsWith("stamp", letter.m_picture.Sprite!.Name));
        game.Tap("Open");
        Assert.Empty(game.OpenedUrls);

        server.Stop();
        game.ToleratesErrors = true;
        game.Tap("Collect");
        game.Until("The post is out of reach. Try again");
        Assert.Equal(coins, game.ResortCoins);
        server.Start();
        game.Tap("Collect");
        game.Until(() => game.ResortCoins != coins);
        Assert.Equal((coins + 7, gems), (game.ResortCoins, game.Gems));
        Assert.Equal([true, false, true], game.Letters.Select(letter => letter.Message!.Collected));
    }

    [Fact]
    public void OnlyTheResortThatIsShownFetches()
    {
        using var game = GameDriver.InResort();
        game.VisitShowplace();
        game.GoHome();
        game.FramesPerSecond = 10;
        var before = game.RequestsTo("messages");
        game.Wait(310);
        Assert.Equal(before + 1, game.RequestsTo("messages"));
    }

    private static bool HasDot(GameDriver game) =>
        game.Resolve<HUDElementsController>().m_hudMail.m_notificationIcon.IsActiveSelf;

    [Fact]
    public void TheBackKeyClosesAMessageBoxAndNotTheMailUnderIt()
    {
        using var game = GameDriver.InResort();
        (game.HasBrowser, game.ToleratesErrors) = (false, true);
        game.ReceiveMailOf(level: 6);
        game.OpenMail();
        Solmira.Common.UI.Dialogs.Browser.Open(new Uri("http://localhost/news"));
        game.Until("No browser opened");
        game.Key(Engine.Input.Key.Escape);
        game.UntilGone("No browser opened");
        Assert.IsType<MailScreen>(Assert.Single(game.Resolve<ScreenManager>().ScreensStack));

        game.Key(Engine.Input.Key.Escape);
        game.Wait(1);
        Assert.Empty(game.Resolve<ScreenManager>().ScreensStack);
    }
}
