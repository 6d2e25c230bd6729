using Solmira.Common.Platform.Push;
using Solmira.Resort.Economy.Features;

namespace Solmira.Game.Tests.Resort.Services;

public sealed class MessagingTests
{
    [Fact]
    public void ItsFeatureStartsTheMessagingThenAndAtEveryLaterStart()
    {
        using var game = GameDriver.InResort();
        game.UnlockFeature(FeatureKeys.GUILD);
        Assert.Equal((0, 0), Heard());

        game.UnlockFeature(FeatureKeys.PUSH_NOTIFICATION);
        Assert.Equal((1, 1), Heard());

        // Coming back to the resort does not make it hear everything twice, and the map hears it too.
        game.LeaveResort();
        Assert.Equal((1, 2), Heard());
        game.EnterResort();
        Assert.Equal((2, 3), Heard());

        game.RestartInResort();
        Assert.Equal((3, 4), Heard());
        Assert.DoesNotContain(game.Log, entry => entry.Message.Contains(LocalCloudMessaging.TOKEN));

        (int Starts, int Messages) Heard()
        {
            game.Resolve<LocalCloudMessaging>().Send(new("the harbour", new Dictionary<string, string>()));
            game.Step(2);
            return (Count("Starting up Firebase Cloud Messaging"), Count("a new message from: the harbour"));
        }

        int Count(string words) => game.Log.Count(entry => entry.Message.Contains(words));
    }
}
