using Newtonsoft.Json.Linq;

namespace Solmira.Common.Platform.SignIn;

/// <summary>A social network's login, and what it tells of its user. Answers come on the game's thread.</summary>
public interface IFriendsLogin
{
    bool IsLoggedIn { get; }

    void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<LoginResult?> onResult);

    void Get(string path, Action<GraphResult?> onResult);

    void LogOut();
}

public sealed record LoginResult(string? Error = null, bool Cancelled = false, string RawResult = "");

public sealed record GraphResult(JObject? Answer, string? Error = null, bool Cancelled = false);
