namespace Solmira.Resort.Loading;

/// <summary>Where the resort's pictures and rigs lie. They are prepared when it is entered, not at the start.</summary>
internal static class ResortArt
{
    public const string FOLDER = "resort/";

    public static bool Holds(string key) => key.StartsWith(FOLDER, StringComparison.Ordinal);
}
