using Newtonsoft.Json;

namespace Solmira.Game.Tests.Common.Core;

public sealed class JsonTests : IDisposable
{
    private readonly Runtime m_game = new();
    private readonly JsonNetConverter m_json = new(new JsonConvertSettingsProvider());

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheStoredFormHoldsPinnedNamesAndMarkedMembersOnly()
    {
        const string STORED =
            """{"$type":"Dictionary<int;List<Reward>>","7":{"$type":"List<Reward>","$values":["""
            + """{"$type":"ItemReward","p1":1,"quantity":5,"bonus_quantity":0,"is_retroactive":false,"key":null}]}}""";

        var read = m_json.Deserialize<object>(STORED);

        Assert.IsType<ItemReward>(Assert.IsType<Dictionary<int, List<Reward>>>(read)[7][0]);
        Assert.Equal(STORED, m_json.Serialize(read));
    }

    [Theory]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("System.IO.FileInfo")]
    [InlineData("List<System.IO.FileInfo>")]
    [InlineData("ItemReward, Another")]
    [InlineData("List<ItemReward")]
    public void ATypeOutsideTheGamesRecordsIsRefused(string name) =>
        Assert.Throws<JsonSerializationException>(() => m_json.Deserialize<object>($$"""{"$type":"{{name}}"}"""));

    [Fact]
    public void AReadRecordIsInjectedAndAppendsToWhatItHolds()
    {
        var record = m_json.Deserialize<Sample>(
            """{"numbers":[2],"id":"","wait":2,"when":"2024-05-01T12:00:00+02:00","cell":{"x":3,"y":4},"percent":120}"""
        )!;

        Assert.Same(m_game.Scenes.Active, record.Scene);
        Assert.Equal([1, 2], record.Numbers);
        Assert.Equal(
            (Guid.Empty, 172_800, 10, new Int2(3, 4), 100),
            (record.Id, record.Wait.Seconds, record.When.Hour, record.Cell, record.Percent)
        );
    }

    private sealed class Sample
    {
        [Inject]
        public readonly Scene Scene = null!;

        [JsonProperty]
        public List<int> Numbers { get; } = [1];

        [JsonProperty]
        public Guid Id { get; set; } = Guid.AllBitsSet;

        [JsonProperty, JsonConverter(typeof(DurationJsonConverter), DurationJsonConverterType.Days)]
        public Duration Wait { get; set; } = new();

        [JsonProperty]
        public DateTime When { get; set; }

        [JsonProperty]
        public Int2 Cell { get; set; }

        [JsonProperty]
        public int Percent
        {
            get;
            set => field = Math.Min(value, 100);
        }
    }
}
