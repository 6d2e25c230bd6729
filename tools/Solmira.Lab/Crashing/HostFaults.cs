using Corvane.Models.Entities;
using Corvane.SDK;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Solmira.Driving.Monkeying;
using Solmira.Lab.Playing;
using static Solmira.Lab.Crashing.CrashCommand;

namespace Solmira.Lab.Crashing;

/// <summary>
/// Visits a host whose save says something else that cannot be each time. The resort must open, or offer the way home,
/// and the visitor must find there all that they left.
/// </summary>
internal sealed class HostFaults(string folder, Random random)
{
    private const int MOST_FAULTS = 12;
    private const int MOST_COPIES = 4000;
    private const double LONGEST_LOAD = 20;

    private static readonly long[] s_numbers = [int.MinValue, -1, 0, 1, 1000, 1_000_000, int.MaxValue, long.MaxValue];
    private static readonly string?[] s_texts = [null, "", "x", "tea_house", $"{Guid.Empty}", new('W', 3000)];
    private static readonly DateTime[] s_dates = [DateTime.MinValue, DateTime.MaxValue];

    /// <param name="day">The host has the good bot's save of that day.</param>
    public string Run(int visits, int day)
    {
        Stay.Unpack(Stay.NameOf(day), folder);
        using var host = GameDriver.InResort(new LaunchOptions { DataDir = folder });
        host.Wait(4);
        host.Saver.TrySaveLocalAndServer();
        host.Wait(0.5);
        using var guest = GameDriver.InResort(new LaunchOptions { Server = new Uri(host.Server.Address) });
        (host.ToleratesErrors, guest.ToleratesErrors) = (true, true);
        var (shown, before) = (ShownRecords(host), Estate.Of(guest));
        var refused = 0;
        for (var visit = 1; visit <= visits; visit++)
        {
            var (records, faults) = Distort(shown);
            Console.WriteLine($"{visit, 4} {faults}");
            host.Resolve<PlayerPersistenceManager>().SyncSaveProgress(records, [], null);
            host.Wait(0.2);
            refused += Visit(guest, host.PlayerId) ? 0 : 1;
            var change = Estate.Of(guest).ChangeSince(before, []);
            Require(change is null, $"The visit has changed the visitor's own resort: {change}");
        }
        return $"{visits} visits, no fault: {refused} resorts could not be shown";
    }

    /// <summary>What others get of the host's save.</summary>
    private static PersistenceItem[] ShownRecords(GameDriver host)
    {
        PersistenceItem[]? records = null;
        CorvaneSDK.PlayerPersistence.LoadAllPlayerPersistence(
            host.PlayerId,
            answer => records = answer.PlayerPersistences,
            null
        );
        host.Until(() => records is not null);
        return Array.FindAll(records!, record => record.Value?.StartsWith('{') == true);
    }

    /// <returns>Whether there was a resort to see.</returns>
    private static bool Visit(GameDriver guest, string hostId)
    {
        guest.Visits.LoadGameAsFriendMode(hostId);
        guest.Wait(0.5);
        guest.Until(() => guest.IsInResort || guest.Sees("Cancel"), LONGEST_LOAD);
        if (!guest.IsInResort)
        {
            guest.ChangeCity(() => guest.Tap("Cancel"));
            return false;
        }
        guest.Wait(4);
        guest.GoHome();
        return true;
    }

    private (PersistenceItem[] Records, string Faults) Distort(PersistenceItem[] shown)
    {
        var records = Array.ConvertAll(shown, record => (record.Key, Value: JObject.Parse(record.Value!)));
        List<string> faults = [];
        for (var left = random.Next(1, MOST_FAULTS); left > 0; left--)
        {
            var (key, record) = records[random.Next(records.Length)];
            var values = record.Descendants().Where(token => token is not JProperty && !IsTypeName(token)).ToList();
            if (values is [])
                continue;
            var value = values[random.Next(values.Count)];
            var absurd = Absurd(value);
            var text = absurd.ToString(Formatting.None);
            faults.Add($"{key}.{value.Path}={text[..Math.Min(text.Length, 30)]}");
            value.Replace(absurd);
        }
        return (
            Array.ConvertAll(
                records,
                record => new PersistenceItem(record.Key, record.Value.ToString(Formatting.None))
            ),
            string.Join("; ", faults)
        );
    }

    /// <summary>A record with a wrong one is refused as a whole, which would hide the other faults.</summary>
    private static bool IsTypeName(JToken token) => token.Parent is JProperty { Name: "$type" };

    private JToken Absurd(JToken value) =>
        value switch
        {
            JArray { Count: > 0 } list => random.Next(3) switch
            {
                0 => JValue.CreateNull(),
                1 => new JArray(list.Prepend(JValue.CreateNull())),
                _ => new JArray(Enumerable.Repeat(list[0], random.Next(MOST_COPIES))),
            },
            { Type: JTokenType.Integer or JTokenType.Float } => Pick(s_numbers),
            { Type: JTokenType.Boolean } => !(bool)value,
            { Type: JTokenType.Date } => Pick(s_dates),
            { Type: JTokenType.String } => Pick(s_texts),
            _ => JValue.CreateNull(),
        };

    private T Pick<T>(T[] values) => values[random.Next(values.Length)];
}
