using Solmira.Resort.Friends.Likes;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>The mail box, the resorts that come with the game, and the likes that their residents return.</summary>
internal sealed class MailPages : IGallerySection
{
    private static readonly int[] s_friends = [1, 2, 3];

    public IEnumerable<GalleryPage> Pages() => [ResortPage.Tour("mail", Mail), ResortPage.Tour("visit", Visits)];

    private static void Mail(GameDriver game, Action<string> shoot)
    {
        game.OpenMail();
        shoot("empty");
        game.Key(Key.Escape);
        game.ReceiveMailOf(level: 2);
        game.Sleep(TimeSpan.FromHours(30));
        game.ReceiveMailOf(level: 6);
        game.Wait(1);
        shoot("dot");
        game.OpenMail();
        shoot("letters");
        game.Tap(game.FindLetter("For the repairs").m_button);
        game.Wait(0.6);
        shoot("collected");
    }

    private static void Visits(GameDriver game, Action<string> shoot)
    {
        game.Server.Options.RemoteSettings["max_likes_per_day"] = $"{s_friends.Length}";
        game.RestartInResort();
        game.VisitShowplace();
        game.Wait(3);
        shoot("showplace");
        game.GoHome();
        foreach (var number in s_friends)
        {
            game.VisitPlayer(VisitDriving.ResidentId(number));
            game.LikeResort();
            game.Wait(3);
            shoot($"resident-{number}");
            game.GoHome();
        }
        game.Sleep(TimeSpan.FromMinutes(10));
        game.FetchMessages();
        game.LookAt(LikeBallonSpawnManager.Centre);
        shoot("balloons");
    }
}
