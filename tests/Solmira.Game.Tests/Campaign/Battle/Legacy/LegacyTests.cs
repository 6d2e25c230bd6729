using Solmira.Campaign.Battle.Legacy;
using Hub = Solmira.Campaign.Battle.Legacy.Battle;

namespace Solmira.Game.Tests.Campaign.Battle.Legacy;

/// <summary>Components that no scene holds at present, so that no other test runs them.</summary>
public sealed class LegacyTests : IDisposable
{
    private readonly GameDriver m_game = GameDriver.Loaded();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheFirstHubStaysAndItsBarsFollowTheirCharacters()
    {
        var (bars, character) = (Place(new Node("Bars")), Place(new Node("Character")));
        var (first, second, bar) = (new Hub { UIBars = bars }, new Hub { UIBars = bars }, new CharacterHealthUI());
        Place(new Node("Hub").With(first));
        Place(new Node("Hub").With(second));
        Place(new Node("Bar").With(bar));

        bar.Initialize(character);
        character.Position = new Vector2(30, 40);
        m_game.Step(2);

        Assert.Equal((first, false), (Hub.Instance, second.Exists()));
        Assert.Equal((bars, character.Position), (bar.Node.Parent, bar.Node.Position));
    }

    [Fact]
    public void TheSplashIsMadeOnceAndTakesItsVignetteWithIt()
    {
        var (vignette, picture) = (Place(new Node("Vignette")), new Image());
        var manager = new UltimateSkillUIManager(
            m_game.Runtime.Scenes.Active.Container,
            () =>
                new Node("Splash").Add(new Node("Character").With(picture)).With(new UltimateSkillEffectView(picture)),
            vignette
        );

        manager.GetView().Setup(manager);
        m_game.Wait(0.5);
        Assert.True(manager.GetView().Node.IsActive);

        manager.ForceHideUltimeSkillView();
        m_game.Wait(0.5);
        Assert.Equal((false, false), (manager.GetView().Node.IsActive, vignette.IsActive));
    }

    private Node Place(Node node)
    {
        m_game.Runtime.Scenes.Active.Container.Instantiate(node);
        return node;
    }
}
