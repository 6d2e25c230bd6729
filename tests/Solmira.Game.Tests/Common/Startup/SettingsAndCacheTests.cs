using Solmira.Common.Platform.RemoteConfig;
using Solmira.Game.Tests.Common.Backend;

namespace Solmira.Game.Tests.Common.Startup;

public sealed class SettingsAndCacheTests : IDisposable
{
    private readonly GameDriver m_game = new(stage: _ => { });

    public SettingsAndCacheTests() => m_game.Step();

    private IOstrelSettings Settings => m_game.Resolve<IOstrelSettings>();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(" -12 ", -12)]
    [InlineData("5000000000", 5000000000L)]
    [InlineData("1,000.5", 1000.5f)]
    [InlineData("TRUE", true)]
    [InlineData("1", false)]
    public void A_text_is_read_as_the_callers_type<T>(string text, T expected)
    {
        Fetch("key", text);
        Assert.Equal(expected, Settings.Get<T>("any section", "key", default!));
    }

    [Fact]
    public void ListsAndLengthsOfTimeAreRead()
    {
        Fetch("numbers", "[1, 2 ,3]");
        Fetch("empty", "[]");
        Fetch("two", "2");

        Assert.Equal([1, 2, 3], Settings.Get<List<int>>("", "numbers", []));
        Assert.Throws<FormatException>(() => Settings.Get<List<int>>("", "empty", []));
        Assert.Equal([""], Settings.Get<List<string>>("", "empty", []));
        Assert.Equal(7200, Settings.GetDuration("", "two", DurationJsonConverterType.Hours, new()).Seconds);
        Assert.Equal(2, Settings.Get("other", "two", new Duration()).Seconds);
    }

    [Fact]
    public void AValueIsKeptForTheRunButADefaultIsNot()
    {
        Assert.Equal(7, Settings.Get("", "key", 7));
        Fetch("key", "12");
        Assert.Equal(12, Settings.Get("", "key", 7));
        Fetch("key", "13");
        Assert.Equal((12, "13"), (Settings.Get("", "key", 7), Settings.GetRaw("", "key", "")));
    }

    [Fact]
    public void AFailedFetchLeavesTheValuesOfTheLastRun()
    {
        Fetch("key", "12");
        m_game.Restart();
        using var detour = new Detour(m_game, "remote-settings.json", WireServer.NOWHERE);

        Assert.NotNull(Fetch("key", "13"));
        Assert.Equal(12, Settings.Get("", "key", 7));
    }

    [Theory]
    [InlineData("1.9", 2, "10")]
    [InlineData("3.7", 2, "30")]
    [InlineData("3.7", 5, "10")]
    public void OnlyHardCurrencyIsMultiplied(string multiplier, int currency, string expected)
    {
        Fetch("hard_currency_multiplier", multiplier);
        Assert.Equal(expected, m_game.Resolve<CurrencyService>().GetMultipliedHardCurrencyValueAsText(10, currency));
    }

    [Fact]
    public void WhatWasReadStaysInMemoryForAMinuteOrUntilTheSceneEnds()
    {
        var cache = m_game.Resolve<ICacheManager>();
        cache.SetText("Notes/Today.txt", "first");
        Assert.Equal("first", cache.GetText("NOTES/today.txt"));

        cache.SetText("notes/today.txt", "second");
        m_game.Wait(59);
        Assert.Equal("first", cache.GetText("NOTES/today.txt"));
        m_game.Wait(2);
        Assert.Equal("second", cache.GetText("NOTES/today.txt"));

        cache.SetText("notes/today.txt", "third");
        m_game.Runtime.Scenes.Load(m_game.Runtime.Scenes.Active.Name);
        m_game.Step();
        Assert.Equal("third", cache.GetText("NOTES/today.txt"));

        cache.DeleteAll();
        Assert.Throws<ArgumentException>(() => cache.GetText("NOTES/today.txt"));
    }

    private Exception? Fetch(string key, string text)
    {
        m_game.Server.Options.RemoteSettings[key] = text;
        var config = m_game.Resolve<IRemoteConfig>();
        List<Exception?> outcomes = [];
        config.Fetch(TimeSpan.Zero, outcomes.Add);
        m_game.Until(() => outcomes.Count > 0);
        config.Activate();
        return outcomes[0];
    }
}
