using System.Runtime.CompilerServices;
using Solmira.Hosting.Seeing;

namespace Solmira.Driving;

public sealed partial class GameDriver
{
    private const double USUAL_TIMEOUT = 120;
    private const double SECONDS_BETWEEN_LOOKS = 0.1;

    /// <summary>The screen as it is now; as text, a list of all its texts and controls.</summary>
    public Sight See()
    {
        Game.Runtime.MakeCurrent();
        return new Sight();
    }

    /// <summary>Whether a text or node is on the screen with nothing over it.</summary>
    public bool Sees(Target target) => target.In(See()) is { Reach: not Reach.Covered };

    /// <summary>Plays on until the driver <see cref="Sees"/> something.</summary>
    public void Until(Target target, double timeout = USUAL_TIMEOUT)
    {
        if (!Poll(() => Sees(target), timeout, FramesIn(SECONDS_BETWEEN_LOOKS)))
            throw Failure($"{target} did not show within {timeout} s.");
    }

    public void UntilGone(Target target, double timeout = USUAL_TIMEOUT)
    {
        if (!Poll(() => target.In(See()) is null, timeout, FramesIn(SECONDS_BETWEEN_LOOKS)))
            throw Failure($"{target} was still there after {timeout} s.");
    }

    /// <summary>Plays on until the first frame in which a condition holds.</summary>
    public void Until(
        Func<bool> condition,
        double timeout = USUAL_TIMEOUT,
        [CallerArgumentExpression(nameof(condition))] string wording = ""
    )
    {
        if (!Poll(condition, timeout, 1))
            throw Failure($"{wording} did not come true within {timeout} s.");
    }

    /// <summary>Saves the screen as a PNG.</summary>
    public void Shot(string path)
    {
        Screenshot.Save(Runtime, path);
        CheckLog();
    }

    private bool Poll(Func<bool> condition, double timeout, int framesBetween)
    {
        m_game?.Runtime.MakeCurrent();
        for (var left = FramesIn(timeout); !condition(); left -= framesBetween)
        {
            if (left <= 0)
                return false;
            Step(framesBetween);
        }
        return true;
    }

    private DriverException Failure(string reason) => new(IsRunning ? $"{reason} On the screen:\n{See()}" : reason);
}
