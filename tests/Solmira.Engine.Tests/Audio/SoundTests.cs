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
}
