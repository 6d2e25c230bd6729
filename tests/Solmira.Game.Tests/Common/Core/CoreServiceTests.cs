using Solmira.Engine.Storage;

namespace Solmira.Game.Tests.Common.Core;

public sealed class CoreServiceTests : IDisposable
{
    private readonly GameDriver m_game = new(stage: _ => { });

    public CoreServiceTests() => m_game.Step();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void TheClockRunsOnFromTheServersTimeThroughSleepAndPauses()
    {
        var clock = m_game.Resolve<ITimeManager>();
        var login = new DateTime(2024, 5, 1, 23, 0, 0, DateTimeKind.Utc);
        m_game.Sleep(TimeSpan.FromSeconds(20));
        clock.SetServerStartTime(login);

        m_game.Resolve<TimeScaleService>().SetTimeScaler("pause", 0);
        m_game.Sleep(TimeSpan.FromSeconds(80));
        clock.AddTimeOffset(3600);

        Assert.Equal(login.AddSeconds(3680), clock.UtcNow, TimeSpan.FromMilliseconds(1));
        Assert.Equal(login.Date.AddDays(1), clock.Today);
    }

    [Fact]
    public void AFrameWaitMakesItsOwnRunnerAndEndsWithTheScene()
    {
        List<int> called = [];
        Coroutiner.WaitOneFrame(() => called.Add(1));
        Coroutiner.WaitFrames(0, () => called.Add(0));
        Coroutiner.WaitFrames(5, () => called.Add(5));
        m_game.Step();

        m_game.Runtime.Scenes.Load(m_game.Runtime.Scenes.Active.Name);
        m_game.Step();
        Coroutiner.WaitFrames(2, () => called.Add(2));
        m_game.Wait(1);

        Assert.Equal([0, 1, 2], called);
    }

    [Fact]
    public void TheSlowestScalerWinsAndOnlyChangesAreAnnounced()
    {
        var scales = m_game.Resolve<TimeScaleService>();
        List<float> announced = [];
        m_game.Resolve<SignalBus>().Subscribe<OnTimeScaleChangeSignal>(signal => announced.Add(signal.NewValue));

        scales.AddTimeScaler("fast", 2);
        scales.AddTimeScaler("pause", 0);
        scales.AddTimeScaler("aim", 0.3);
        scales.RemoveTimeScaler("pause");
        scales.RemoveTimeScaler("aim");

        Assert.Equal([0, 0.3f, 1], announced);
    }

    [Theory]
    [InlineData("Daily Task", "Tarea 3")]
    [InlineData("only.default", "Default 3")]
    [InlineData("Missing Key", "fallback")]
    public void TextsComeFromTheDevicesLanguageThenTheDefaultThenTheCaller(string key, string expected)
    {
        var texts = new I18N();
        texts.Set(
            new Dictionary<string, string> { ["daily_task"] = "Tarea {0}" },
            new Dictionary<string, string> { ["daily_task"] = "Task {0}", ["only.default"] = "Default {0}" }
        );

        Assert.Equal(expected, texts.GetOrDefault(key, "fallback", 3));
    }

    [Theory]
    [InlineData(1250, "1,250 of them")]
    [InlineData(2.5f, "2.5 of them")]
    [InlineData("Half", "Half of them")]
    public void TextsWriteNumbersLikeTheRestOfTheGame(object number, string expected)
    {
        var texts = new I18N();
        texts.Set(new Dictionary<string, string>(), new Dictionary<string, string> { ["some"] = "{0} of them" });
        Assert.Equal(expected, texts.Get("some", number));
    }

    [Fact]
    public void AKeyWithNumberedTextsSaysEachOfThemAtTimes()
    {
        var texts = new I18N();
        texts.Set(
            new Dictionary<string, string>(),
            new Dictionary<string, string>
            {
                ["hello"] = "Hello",
                ["hello.2"] = "Ahoy",
                ["hello.4"] = "Never",
            }
        );

        Assert.Equal(["Ahoy", "Hello"], Enumerable.Range(0, 50).Select(_ => texts.GetAny("hello")).Distinct().Order());
        Assert.Equal("", texts.GetAny("missing"));
    }

    [Fact]
    public void DeletingAllPreferencesTakesTheIndexedOnesOnly()
    {
        Preferences.Current.SetInt("unindexed", 1);
        string[] keys = ["a", "b", "c"];
        foreach (var key in keys)
            FennickPlayerPrefs.Set(key, true);
        var id = FennickPlayerPrefs.GetPlayerUniqueIdentifier();

        Assert.True(FennickPlayerPrefs.Delete("b"));
        FennickPlayerPrefs.DeleteAll();

        Assert.DoesNotContain(keys, FennickPlayerPrefs.HasKey);
        Assert.True(FennickPlayerPrefs.HasKey("unindexed"));
        Assert.Equal(id, FennickPlayerPrefs.GetPlayerUniqueIdentifier());
    }

    [Theory]
    [InlineData(40, "40s", "40s", "40s", "40s")]
    [InlineData(120, "2m0s", "2m00s", "2m", "2m")]
    [InlineData(3900, "1h5m", "1h05m", "1h 5m", "1h05m")]
    [InlineData(7210, "2h0m", "2h00m", "2h 10s", "2h")]
    [InlineData(86_703, "24h5m", "1d00h", "1d 5m", "1d")]
    [InlineData(104_400, "29h0m", "1d05h", "1d 5h", "1d05h")]
    public void TimesAreWordedInTheirLargestUnits(
        int seconds,
        string plain,
        string padded,
        string relevant,
        string length
    )
    {
        var span = TimeSpan.FromSeconds(seconds);

        Assert.Equal(
            (plain, padded, relevant, length),
            (
                Extensions.FormatTime(seconds),
                span.FormatTimeWithZeros(),
                span.ToDisplayableDateTimeRelevantParts(2),
                span.FormatLength()
            )
        );
    }

    [Fact]
    public void VariantsOfACharacterShareItsPortraitsAndAnUnknownOneHasNone()
    {
        var assets = m_game.Resolve<AssetService>();

        Assert.Same(assets.GetCharacterImage("Klak"), assets.GetCharacterImage("EvilKlak"));
        Assert.NotNull(assets.GetBattleCharacterMenuSprite("NutkinMini"));
        Assert.Null(assets.GetBattleCharacterSprite("../icons/coin"));
    }

    [Fact]
    public void AnImageViewShowsOnlyItsLatestRequestAndAKnownOneAtOnce()
    {
        var (image, view) = (new Image(), new AddressableImageView { PlaceholderSprite = Art.Get("icons/lock") });
        m_game.Runtime.Scenes.Active.Add(new Node().With(image, view));

        view.SetAsset(AssetService.ROOT + "UI/Icons[coin]");
        view.SetAsset(AssetService.ROOT + "UI/Icons[gem]");
        Assert.Same(view.PlaceholderSprite, image.Sprite);
        m_game.Step();
        Assert.Same(Art.Get("icons/gem"), image.Sprite);

        view.SetAsset(AssetService.ROOT + "UI/Icons[coin]");
        Assert.Same(Art.Get("icons/coin"), image.Sprite);
    }
}
