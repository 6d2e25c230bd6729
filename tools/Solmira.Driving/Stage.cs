using Newtonsoft.Json;
using Solmira.Game.Scenes;

namespace Solmira.Driving;

/// <summary>The least that a scene needs to show something outside the game's own scenes.</summary>
public static class Stage
{
    public static Node Camera() =>
        new Node("Camera").With(new Camera { Background = Color.Hex(0x3B7C8F) }, new WorldRaycaster());

    public static Node Canvas() => new Node("Canvas").With(new Canvas(), new CanvasRaycaster());

    /// <summary>A camera, the English texts and the screen system, with its dialogs, tooltips and feedback.</summary>
    public static void Screens(Scene scene)
    {
        LoadTexts(scene);
        scene.Add(Camera()).AddInterface();
        scene.Install(new LoadingModuleInstaller());
    }

    /// <summary>Reads the English texts straight from content/, since a stage skips the loading that downloads them.</summary>
    public static void LoadTexts(Scene scene)
    {
        var folder = Path.Combine(Runtime.Current.Host.ContentFolder, "text", "english");
        var texts = Directory
            .GetFiles(folder, "*.json")
            .SelectMany(file => JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file))!)
            .ToDictionary(text => text.Key.ToLowerInvariant(), text => text.Value);
        Runtime.Current.Scenes.Persistent.Container.Resolve<I18N>().Set(texts, texts);
    }
}
