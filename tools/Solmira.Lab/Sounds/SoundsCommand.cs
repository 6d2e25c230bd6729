using System.CommandLine;
using Solmira.Engine.Audio;

namespace Solmira.Lab.Sounds;

/// <summary>The lab's <c>sounds</c>: measures what the game sounds like, since a program cannot listen.</summary>
internal static class SoundsCommand
{
    public static Command Create()
    {
        var folder = new Argument<string?>("folder")
        {
            Description = "Also write each as a WAV here",
            Arity = ArgumentArity.ZeroOrOne,
        };
        var play = new Option<string>("--play")
        {
            Description = "Record a stretch of real play instead",
            HelpName = string.Join('|', Plays.All.Keys),
        }.AcceptOnlyFromAmong([.. Plays.All.Keys]);
        var command = new Command("sounds", "Measure every short sound, and fail if one breaks the rules.")
        {
            folder,
            play,
        };
        command.SetAction(result =>
            result.GetValue(play) is { } name
                ? ExitCode.Of(() => Record(name, result.GetValue(folder)))
                : MeasureBank(result.GetValue(folder))
        );
        return command;
    }

    private static int MeasureBank(string? folder)
    {
        var broken = 0;
        Console.WriteLine($"{"sound", -12} rank  peak dB  length ms  loudness  over 6 kHz");
        foreach (var sound in SoundBank.Read(ContentFolder.Find()).Sounds.Where(sound => !sound.IsSilence))
        {
            var samples = SoundFigures.Render(sound);
            Keep(samples, folder, sound.Name);
            var found = SoundFigures.Of(samples);
            var faults = string.Join(", ", found.Faults(sound.Rank));
            broken += faults == "" ? 0 : 1;
            Console.WriteLine(
                $"{sound.Name, -12} {sound.Rank, 4} {found.Peak, 8:F1} {found.Milliseconds, 10:F0} {found.Loudness, 9:F1} {found.Hiss, 11:F0}  {faults}"
            );
        }
        return broken == 0 ? 0 : 1;
    }

    private static void Record(string name, string? folder)
    {
        var recording = Plays.All[name]();
        Keep(recording.Mix(), folder, name);
        Console.WriteLine(recording.Report());
    }

    private static void Keep(float[] samples, string? folder, string name)
    {
        if (folder is not null)
            Wave.Write(Path.Combine(folder, $"{name}.wav"), samples);
    }
}
