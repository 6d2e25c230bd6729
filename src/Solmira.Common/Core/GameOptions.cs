namespace Solmira.Common.Core;

/// <summary>What a host tells the game beyond the engine's own services.</summary>
/// <param name="ServerUrl">The address of the backend, which also serves the content and the remote settings.</param>
public sealed record GameOptions(Uri ServerUrl)
{
    /// <summary>The server's address followed by a path that begins with a slash.</summary>
    public string AddressOf(string path) => ServerUrl.AbsoluteUri.TrimEnd('/') + path;
}
