namespace Corvane.Models;

/// <summary>The social ids by which a list of friends names the server's residents. No player can link one.</summary>
public static class ResidentSocialIds
{
    private const string PREFIX = "resident-";

    public static string Of(int number) => $"{PREFIX}{number}";

    public static bool Is(string socialId) => socialId.StartsWith(PREFIX, StringComparison.Ordinal);
}
