using System.Collections.Concurrent;
using Corvane.Models;
using Corvane.Models.Requests;
using Solmira.Lab.Bench;
using static Solmira.Lab.Crashing.CrashCommand;

namespace Solmira.Lab.Crowding;

/// <summary>Many players on one server, who save, chat, race, score and like about once a second each.</summary>
internal sealed class Crowd(Uri server, int size, TimeSpan duration, int seed)
{
    private const int CREW_SIZE = 20;
    private const int LONGEST_PAUSE = 2000;
    private const int LONE_SAVES = 300;

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20);

    private readonly Timings m_saves = new();
    private readonly ConcurrentDictionary<(string Giver, string Receiver, DateTime Day), bool> m_likes = [];
    private Islander[] m_players = [];

    /// <returns>The 99th percentile of the time that a save takes, over that of a lone player's.</returns>
    /// <exception cref="DriverException">The server failed, or something was lost or came twice.</exception>
    public async Task<double> Run()
    {
        var alone = await PlayAlone();
        m_players = [.. Enumerable.Range(0, size).Select(_ => new Islander(server, m_saves))];
        try
        {
            foreach (var player in m_players)
                await player.LogIn();
            Crew[] crews = [.. m_players.Chunk(CREW_SIZE).Select(members => new Crew(members))];
            await Task.WhenAll(crews.Select(crew => crew.Found()));
            await Task.WhenAll(crews.Select(crew => crew.SetOut()));
            await Task.WhenAll(
                m_players.Select((player, i) => Live(player, crews[i / CREW_SIZE], new Random(seed + i)))
            );

            await Task.WhenAll(crews.Select(crew => crew.CheckBooks(s_patience)));
            foreach (var player in m_players)
                await Check(player);
            Console.WriteLine(
                $"{size} players: {m_saves.Count} saves, {crews.Sum(crew => crew.LineCount)} lines, "
                    + $"{crews.Sum(crew => crew.TaskCount)} tasks and {m_likes.Count} likes, none lost and none twice"
            );
        }
        finally
        {
            foreach (var player in m_players)
                await player.DisposeAsync();
        }
        Report("alone", alone);
        Report("in the crowd", m_saves);
        return m_saves.Percentile(99) / alone.Percentile(99);
    }

    private static void Report(string who, Timings saves) =>
        Console.WriteLine(
            $"a save {who}: {saves.Median:F1} ms, and {saves.Percentile(99):F1} ms in the slowest hundredth"
        );

    /// <summary>Without a pause, after as many saves that only warm the server up.</summary>
    private async Task<Timings> PlayAlone()
    {
        var saves = new Timings();
        foreach (var timings in new[] { new(), saves })
        {
            await using var player = new Islander(server, timings);
            await player.LogIn();
            for (var save = 0; save < LONE_SAVES; save++)
                await player.Save();
        }
        return saves;
    }

    private async Task Live(Islander player, Crew crew, Random random)
    {
        await player.JoinContest();
        for (var end = DateTime.UtcNow + duration; DateTime.UtcNow < end; )
        {
            await Task.Delay(random.Next(LONGEST_PAUSE));
            await (
                random.Next(10) switch
                {
                    < 4 => player.Save(),
                    < 5 => player.Score(),
                    < 7 => crew.Chat(player),
                    < 9 => crew.Race(player),
                    _ => Like(player, m_players[random.Next(size)]),
                }
            );
        }
    }

    private async Task Like(Islander giver, Islander receiver)
    {
        if (giver == receiver)
            return;
        var like = Wire.Write(new Dictionary<string, string> { ["$type"] = "Like", ["SenderId"] = giver.Id });
        await giver.Ask(new CreatePlayerMessage.Request(receiver.Id, "A like", like, 24, false, "", "", [], default));
        m_likes[(giver.Id, receiver.Id, DateTime.UtcNow.Date)] = true;
    }

    private async Task Check(Islander player)
    {
        Require(await player.HasAll(), "A part of a save or a score is lost.");
        var messages = (await player.Ask(new GetActivePlayerMessages.Request())).Messages;
        var (came, sent) = (
            messages.Count(message => message.Msg?.Contains("SenderId") == true),
            m_likes.Keys.Count(like => like.Receiver == player.Id)
        );
        Require(came == sent, $"A player was sent {sent} likes and has {came}.");
    }
}
