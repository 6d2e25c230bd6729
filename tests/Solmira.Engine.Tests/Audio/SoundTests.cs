using Solmira.Engine.Audio;

namespace Solmira.Engine.Tests.Audio;

public sealed class SoundTests
{
    [Theory]
    [InlineData("play_ui_show_shopscreen", "open")]
    [InlineData("play_ui_show_levelupscreen", "level-up")]
    [InlineData("play_ruins_tnt_hit", "blast")]
    [InlineData("play_ruins_pickaxe_hit", "dig")]
    [InlineData("nobody_knows_this", null)]
    public void AnEventIsAnsweredByItsMostExactName(string name, string? sound) =>
        Assert.Equal(sound, SoundBank.Read(ContentFolder.Find()).Find(name)?.Name);

    [Theory]
    [InlineData("""{ "tracks": [{ "voice": "wood", "notes": "G5 H5" }] }""", "\"ping\": 'H5' is not a note")]
    [InlineData("""{ "tracks": [{ "voice": "wood", "notes": "G5>" }] }""", "\"ping\": '' is not a note")]
    [InlineData("""{ "tracks": [{ "voice": "tuba", "notes": "G5" }] }""", "\"ping\": 'tuba' is not one of the voices")]
    [InlineData("""{ "when": null, "tracks": [{ "voice": null }] }""", "\"ping\": '' is not one of the voices")]
    [InlineData("""{ "rank": 7 }""", "\"ping\": its rank")]
    [InlineData("""{ "colour": 1 }""", "'colour'")]
    [InlineData("null", "\"ping\"")]
    public void AWrongSoundIsNamed(string sheet, string fault)
    {
        var error = Assert.ThrowsAny<Exception>(() => SoundBank.Parse($$"""{ "ping": {{sheet}} }"""));
        Assert.Contains(fault, error.Message);
    }
}
