using Solmira.Common.Core.Audio;
using Solmira.Driving.Bots;
using Solmira.Driving.Bots.Resort;
using Solmira.Lab.Bench;

namespace Solmira.Lab.Sounds;

/// <summary>Stretches of play that are worth recording: the loudest, the busiest, the quickest and the most solemn.</summary>
internal static class Plays
{
    private const int STAGES_BEFORE = 9;
    private const double SECONDS = 180;
    private const double SECONDS_OF_SHOPPING = 45;

    public static readonly Dictionary<string, Func<Recording>> All = new()
    {
        ["fight"] = Fight,
        ["resort"] = Visit,
        ["sweep"] = Sweep,
        ["level-up"] = LevelUp,
    };

    private static Recording Fight()
    {
        using var game = GameDriver.Loaded();
        game.WinStages(STAGES_BEFORE);
        var hand = new Hand(game);
        var bot = new CampaignBot(game, hand, new SensiblePlayer(game, hand, new Random(1), Habits.Good));
        bot.PlayFor(SECONDS_OF_SHOPPING);
        var recording = new Recording(game);
        bot.PlayFor(SECONDS);
        return recording;
    }

    private static Recording Visit() =>
        InGrownResort(game =>
        {
            var bot = new ResortBot(game, Style.Good, new Random(1), new Diary(game, TextWriter.Null));
            game.FramesPerSecond = 60;
            bot.PlayFor(TimeSpan.FromSeconds(SECONDS));
        });

    private static Recording Sweep() =>
        InGrownResort(game =>
        {
            game.Shelve([.. Enumerable.Repeat("mint", 6)]);
            game.OpenFactory("greenhouse");
            game.Wait(1);
            game.CollectShelves();
            game.CloseFactory();
            game.Wait(3);
        });

    private static Recording LevelUp()
    {
        using var game = GameDriver.InResort();
        return Record(
            game,
            () =>
            {
                game.GainLevel();
                game.Wait(10);
            }
        );
    }

    private static Recording InGrownResort(Action<GameDriver> play)
    {
        var dataDir = Directory.CreateTempSubdirectory("solmira-sounds-").FullName;
        try
        {
            using var game = GrownResort.Open(dataDir);
            return Record(game, () => play(game));
        }
        finally
        {
            Directory.Delete(dataDir, recursive: true);
        }
    }

    private static Recording Record(GameDriver game, Action play)
    {
        game.Resolve<AudioManager>().SetMusicVolume(100);
        var recording = new Recording(game);
        game.Wait(2);
        play();
        return recording;
    }
}
