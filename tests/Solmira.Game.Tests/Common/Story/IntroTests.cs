namespace Solmira.Game.Tests.Common.Story;

public sealed class IntroTests : IDisposable
{
    private readonly GameDriver m_game = new();

    private bool IsIntroPlaying => m_game.Runtime.Scenes.Find<ActScreenCinematic>() is not null;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ANewPlayerClicksThroughEveryClipAndNeverSeesThemAgain()
    {
        m_game.PlayOnUntil(() => IsIntroPlaying);
        foreach (var caption in (string[])["island", "cindermaw", "theft", "holiday"])
        {
            m_game.Until(m_game.Resolve<I18N>().Get($"cinematic.intro.{caption}"));
            Assert.False(m_game.Sees("ContinueHint"));
            Assert.False(m_game.Sees("LoadingText"));
            m_game.Until("ContinueHint", timeout: 11);
            Assert.Contains(
                m_game.Find<ActScreenCinematic>().Node.FindAll<ParticleEmitter>(),
                effect => effect.IsPlaying
            );

            // Longer than any step of the loading may take.
            m_game.Wait(70);
            m_game.Key(Key.Escape);
            Assert.NotEqual(SceneNames.BATTLE, m_game.Runtime.Scenes.Active.Name);
            m_game.Tap("NextClip");
        }
        m_game.Until(() => m_game.IsLoaded);

        m_game.Restart();
        m_game.Until(() => m_game.IsLoaded);
    }

    [Fact]
    public void AWindowOfAnyShapeShowsAllFiguresAboveTheCaption()
    {
        m_game.PlayOnUntil(() => IsIntroPlaying);
        // At these moments all have come, and none has gone yet.
        foreach (var (clip, moment) in new[] { ("paradise", 0.5), ("descent", 0.8), ("theft", 0.4) })
        {
            m_game.Wait(m_game.Find<ActScreenCinematic>().m_skeletonGraphic.Rig!.FindClip(clip)!.Duration * moment);
            foreach (var (width, height) in new[] { (1024, 768), (2560, 1080), (1280, 720) })
            {
                m_game.Resize(width, height);
                m_game.Wait(0.1);
                var caption = m_game.Find<ActScreenCinematic>().m_dialogBox.WorldRect;
                var figures = m_game.Find<CinematicStage>().Node.FindAll<Skeleton>().Where(IsSeen).ToList();
                Assert.True(figures.Count >= 4);
                Assert.All(
                    figures,
                    figure =>
                    {
                        Assert.True(figure.Node.Position.Y > caption.Max.Y, $"{width}: {figure.Rig} in {clip}");
                        Assert.InRange(figure.Node.Position.X, 0.05f * width, 0.95f * width);
                    }
                );
            }
            m_game.Tap("NextClip");
        }

        static bool IsSeen(Skeleton figure) => figure.Node is { Name: "Figure", IsActive: true };
    }

    [Fact]
    public void TheIntroComesAgainWhileThePlayerIsBelowTheLevelOfTheSettings()
    {
        m_game.Server.Options.RemoteSettings["min_level_to_save"] = "2";
        m_game.Load();

        m_game.Restart();
        m_game.Until(() => IsIntroPlaying || m_game.IsLoaded);

        Assert.True(IsIntroPlaying);
    }
}
