namespace Solmira.Resort.Loading;

/// <summary>Where the resort's pictures and rigs lie. They are prepared after the start, once the campaign map is shown.</summary>
internal static class ResortArt
{
    public const string FOLDER = "resort/";

    public static bool Holds(string key) => key.StartsWith(FOLDER, StringComparison.Ordinal);
}
