namespace Solmira.Common.UI.Screens;

/// <summary>Tells where the template of each of a scene's screens lies.</summary>
public interface IUIScreenDatabase
{
    string? GetScreenPath(Type screenType);

    IEnumerable<string> GetScreensInstantiatedOnStart();
}

public sealed record UIScreenDatabaseEntry(Type ScreenType, string ScreenPath, bool InstantiateOnGameStart);

/// <summary>The screens that a scene's installers have bound with <see cref="ScreenBindings.BindScreen{T}"/>.</summary>
public sealed class UIScreenDatabase(List<UIScreenDatabaseEntry> entries) : IUIScreenDatabase
{
    public string? GetScreenPath(Type screenType) => entries.Find(entry => entry.ScreenType == screenType)?.ScreenPath;

    public IEnumerable<string> GetScreensInstantiatedOnStart() =>
        entries.Where(entry => entry.InstantiateOnGameStart).Select(entry => entry.ScreenPath);
}

public static class ScreenBindings
{
    /// <summary>Lets <see cref="ScreenManager.GetScreen{T}"/> make a screen in this container's scene.</summary>
    public static void BindScreen<T>(this Container container, Func<Node> template, bool instantiateOnGameStart = false)
        where T : IUIScreen
    {
        var path = $"screens/{typeof(T).Name}";
        AssetCatalogue.Current.AddTemplate(path, template);
        container.BindInstance(new UIScreenDatabaseEntry(typeof(T), path, instantiateOnGameStart));
    }
}
