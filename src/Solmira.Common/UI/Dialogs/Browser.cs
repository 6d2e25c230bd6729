namespace Solmira.Common.UI.Dialogs;

/// <summary>Opens web pages for the player.</summary>
public static class Browser
{
    /// <summary>
    /// None unless the text is an http or https address. Any other scheme would let whoever serves the text start
    /// programs on this machine.
    /// </summary>
    public static Uri? WebAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var url) && url.Scheme is "http" or "https" ? url : null;

    /// <summary>A bare path is a page of the game's own server, whose port may change with every start.</summary>
    public static Uri? PageAddress(string address, GameOptions options)
    {
        var url = WebAddress(address.StartsWith('/') ? options.AddressOf(address) : address);
        if (url is null)
            Log.Warning($"\"{address}\" is not a web address.");
        return url;
    }

    /// <inheritdoc cref="PageAddress"/>
    public static void OpenPage(string address, GameOptions options)
    {
        if (PageAddress(address, options) is { } url)
            Open(url);
    }

    /// <summary>Where no browser opens, the player is shown the address.</summary>
    public static void Open(Uri url)
    {
        if (Runtime.Current.Host.OpenUrl(url))
            return;
        Log.Error($"No browser could open {url}.");
        var scene = Runtime.Current.Scenes.Active.Container;
        var message = GenericScreenData.Notice(scene.Resolve<I18N>(), "screen.no_browser", url.AbsoluteUri);
        scene.Resolve<SignalBus>().Fire(new ShowGenericScreenNonUISignal(message));
    }
}
