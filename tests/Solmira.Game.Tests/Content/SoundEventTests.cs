using System.Text.RegularExpressions;
using Solmira.Campaign.Battle.Views;
using Solmira.Engine.Audio;

namespace Solmira.Game.Tests.Content;

public sealed partial class SoundEventTests
{
    private const string ANY = "x";

    private readonly SoundBank m_bank = SoundBank.Read(ContentFolder.Find());

    [Fact]
    public void EveryEventThatTheGameAsksForIsHeardOrSilentOnPurpose()
    {
        var root = Path.GetDirectoryName(ContentFolder.Find())!;
        var named =
            from file in Directory.EnumerateFiles(Path.Combine(root, "src"), "*.cs", SearchOption.AllDirectories)
            from match in EventName().Matches(File.ReadAllText(file))
            select match.Groups[1].Value;
        var raised =
            from file in Directory.EnumerateFiles(
                Path.Combine(root, "content/rigs"),
                "*.json",
                SearchOption.AllDirectories
            )
            from match in ClipSound().Matches(File.ReadAllText(file))
            select match.Groups[1].Value;
        var shown = VFXLibrary.Recipes.Keys.Select(key => $"play_fight_{key}");
        var unknown = named.Concat(raised).Concat(shown).Distinct().Where(name => !IsKnown(name)).Order();
        Assert.True(!unknown.Any(), $"Add to content/sounds/bank.json: {string.Join(", ", unknown)}");
    }

    /// <summary>A name that is put together as the game runs needs an answer to some names of its kind.</summary>
    private bool IsKnown(string name) =>
        m_bank.Find(Placeholder().Replace(name, ANY)) is not null
        || Placeholder().Match(name) is { Success: true, Index: var fixedPart }
            && m_bank.Sounds.Any(sound => sound.Events.Any(pattern => pattern.StartsWith(name[..fixedPart])));

    [GeneratedRegex("\"((?:play|stop)_[^\"]+)\"")]
    private static partial Regex EventName();

    [GeneratedRegex("\"SFX_(\\w+)\"")]
    private static partial Regex ClipSound();

    [GeneratedRegex(@"\{.*?\}|(?<=_)$")]
    private static partial Regex Placeholder();
}
