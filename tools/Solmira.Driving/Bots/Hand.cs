using Solmira.Hosting.Seeing;

namespace Solmira.Driving.Bots;

/// <summary>
/// A bot's pointer. Unlike a script, a bot can be interrupted by a lesson or the end of a round, so a move whose target
/// does not come within reach is given up, and the bot looks at the game afresh.
/// </summary>
internal sealed class Hand(GameDriver game)
{
    private const double GLANCE = 0.1;
    private const int MOST_GLANCES = 30;
    private const double PAUSE_AFTER_MOVE = 0.4;

    /// <summary>Taps each in turn, as far as it can.</summary>
    public bool Tap(params Target[] targets) => targets.All(target => Touch(target, point => game.Tap(point)));

    public bool Drag(Target from, Target to) =>
        Touch(from, point => game.Drag(point, to.In(game.See())?.Point ?? point));

    private bool Touch(Target target, Action<Int2> move)
    {
        Sighting? before = null;
        for (var glance = 0; glance < MOST_GLANCES; glance++)
        {
            var seen = target.In(game.See());
            if (seen is { CanBeTapped: true } && before is { CanBeTapped: true })
            {
                move(seen.Point);
                game.Wait(PAUSE_AFTER_MOVE);
                return true;
            }
            before = seen;
            game.Wait(GLANCE);
        }
        return false;
    }
}
