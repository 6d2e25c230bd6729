namespace Solmira.Lab.Gallery.Sections;

/// <summary>The cinematics at three moments of each clip, the title cards, and the three kinds of line.</summary>
internal sealed class StoryPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() =>
        [
            GalleryPage.Tour("story/intro", Intro),
            GalleryPage.Tour("story/act", Acts),
            GalleryPage.Tour("story/talk", Conversations),
        ];

    private static void Intro(GameDriver game, Action<string> shoot)
    {
        game.PlayOnUntil(() => game.Runtime.Scenes.Find<ActScreenCinematic>() is not null);
        Watch(game, shoot);
    }

    private static void Acts(GameDriver game, Action<string> shoot)
    {
        game.Load();
        foreach (var act in (string[])["act_2", "act_3"])
        {
            game.Resolve<IRewardService>().Claim(new ActReward { ActKey = act }, null);
            game.Wait(2.5);
            shoot(act);
            game.Visit("Onward");
        }
        game.Resolve<IRewardService>().Claim(new ActReward { ActKey = "ending_cinematic" }, null);
        game.Wait(0.3);
        Watch(game, shoot);
    }

    private static void Watch(GameDriver game, Action<string> shoot)
    {
        foreach (var clip in game.Find<ActScreenCinematic>().m_skeletonGraphic.Rig!.Clips)
        {
            foreach (var (moment, share) in ((double[])[0.17, 0.46, 0.42]).Index())
            {
                game.Wait(clip.Duration * share);
                shoot($"{clip.Name}-{moment + 1}");
            }
            game.Tap("NextClip");
        }
    }

    private static void Conversations(GameDriver game, Action<string> shoot)
    {
        game.Load();
        foreach (var key in (string[])["story.toll", "story.doorstep", "story.horoscope"])
        {
            game.ShowConversation(key);
            for (var line = 1; game.IsInConversation; line++)
            {
                game.Wait(0.7);
                shoot($"{key["story.".Length..]}-{line}");
                game.NextLine();
            }
        }
    }
}
