namespace Solmira.Engine.Audio;

/// <summary>A music loop by name: "menu" is content/music/menu.json. Nothing is read until it is heard.</summary>
public sealed record AudioClip(string Name)
{
    internal Score Read(string contentFolder) =>
        Score.Parse(File.ReadAllText(Path.Combine(contentFolder, "music", $"{Name}.json")));
}
