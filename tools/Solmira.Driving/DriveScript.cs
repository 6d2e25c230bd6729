using System.Globalization;
using System.Text.RegularExpressions;

namespace Solmira.Driving;

/// <summary>Carries out steps, one a line, on a driver.</summary>
public sealed partial class DriveScript(GameDriver game, TextWriter output)
{
    public const string STEPS =
        "see, tap X, drag X Y [right|middle], pinch X FROM TO, key K, type T, wait SECONDS, until X, shot FILE, "
        + "hold X SECONDS, hover X, wheel X NOTCHES, resize WxH, restart, load, skip lessons (before load), follow [lessons]";

    /// <exception cref="DriverException">Names the line that failed, and why.</exception>
    public void Run(TextReader script)
    {
        var number = 0;
        while (script.ReadLine()?.Trim() is { } line)
        {
            number++;
            try
            {
                if (line is not ("" or ['#', ..]))
                    Do(line);
            }
            catch (Exception error) when (error is DriverException or IOException or UnauthorizedAccessException)
            {
                throw new DriverException($"Line {number} ({line}): {error.Message}");
            }
        }
    }

    private void Do(string line)
    {
        string[] words = [.. Word().Matches(line).Select(match => Unquote(match.Value))];
        var rest = Unquote(line[words[0].Length..].Trim());
        Action step = words switch
        {
            ["see"] => () => output.WriteLine(game.See()),
            ["tap", _, ..] => () => game.Tap(rest),
            ["drag", var from, var to] => () => game.Drag(from, to),
            ["drag", var from, var to, var button] => () => game.Drag(Named<MouseButton>(button), from, to),
            ["pinch", var target, var from, var to] => () => game.Pinch(target, Number(from), Number(to)),
            ["key", var key] => () => PressKey(key),
            ["type", _, ..] => () => game.Type(rest),
            ["wait", var seconds] => () => game.Wait(Number(seconds)),
            ["until", _, ..] => () => game.Until(rest),
            ["shot", _, ..] => () => game.Shot(rest),
            ["hold", var target, var seconds] => () => game.Hold(target, Number(seconds)),
            ["hover", _, ..] => () => game.MoveTo(rest),
            ["wheel", var target, var notches] => () => game.Wheel(target, Number(notches)),
            ["resize", var text] when LaunchCommandLine.ParseSize(text) is { } size => () =>
                game.Resize(size.X, size.Y),
            ["restart"] => game.Restart,
            ["load"] => game.Load,
            ["skip", "lessons"] => () => game.IsNewPlayer = false,
            ["follow"] => () => game.FollowLesson(),
            ["follow", "lessons"] => () => game.FollowLessons(),
            _ => throw new DriverException($"The steps are: {STEPS}."),
        };
        step();
    }

    /// <summary>Takes "escape", "1" or "ctrl+shift+left".</summary>
    private void PressKey(string chord)
    {
        var names = chord.Split('+');
        var modifiers = names[..^1].Aggregate(KeyModifiers.None, (held, name) => held | Named<KeyModifiers>(name));
        game.Key(Named<Key>(names[^1]), modifiers);
    }

    private static T Named<T>(string name)
        where T : struct, Enum
    {
        var fullName = name.ToLowerInvariant() switch
        {
            "esc" or "back" => "Escape",
            "return" => "Enter",
            "ctrl" => "Control",
            [>= '0' and <= '9', ..] => $"Digit{name}",
            _ => name,
        };
        return Enum.TryParse<T>(fullName, ignoreCase: true, out var value)
            ? value
            : throw new DriverException($"\"{name}\" is none of {string.Join(", ", Enum.GetNames<T>())}.");
    }

    private static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw new DriverException($"\"{text}\" is not a number.");

    private static string Unquote(string text) => text is ['"', .. var inside, '"'] ? inside : text;

    [GeneratedRegex(
        """
            "[^"]*"|\S+
            """
    )]
    private static partial Regex Word();
}
