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
    public void TheIntroComesAgainWhileThePlayerIsBelowTheLevelOfTheSettings()
    {
        m_game.Server.Options.RemoteSettings["min_level_to_save"] = "2";
        m_game.Load();

        m_game.Restart();
        m_game.Until(() => IsIntroPlaying || m_game.IsLoaded);

        Assert.True(IsIntroPlaying);
    }
}
