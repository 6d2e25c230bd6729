using Corvane.Models;
using Corvane.SDK;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Solmira.Common.Platform.SignIn;

/// <summary>
/// A login that asks for no password, and knows its user by the player's name. Their id and those of their friends lie in
/// a file of the data folder, which is made at the first login and read at every step, so that players can add each other
/// by hand.
/// </summary>
public sealed class LocalFriendsLogin(ScreenManager screenManager) : IFriendsLogin
{
    public const string FILE_NAME = "friends-login.json";

    public bool IsLoggedIn { get; private set; }

    private static string UserName => CorvaneSDK.Player.Player?.Nickname is { Length: > 0 } name ? name : "Islander";

    public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<LoginResult?> onResult)
    {
        if (ReadOrMakeUser(out var error) is not { } user)
            Runtime.Current.Post(() => onResult(new(error)));
        else
            screenManager.GetScreen<PretendLoginScreen>().Show(new(UserName, Answer));

        void Answer(bool isAccepted)
        {
            IsLoggedIn = isAccepted;
            onResult(isAccepted ? new(RawResult: string.Join(',', permissions)) : new(Cancelled: true));
        }
    }

    /// <summary>Whatever the path, it answers with the user and their friends.</summary>
    public void Get(string path, Action<GraphResult?> onResult)
    {
        var result = new GraphResult(ReadOrMakeUser(out var error)?.ToGraph(), error);
        Runtime.Current.Post(() => onResult(result));
    }

    public void LogOut() => IsLoggedIn = false;

    private User? ReadOrMakeUser(out string? error)
    {
        var path = Path.Combine(Runtime.Current.Host.DataFolder, FILE_NAME);
        try
        {
            if (!File.Exists(path))
                File.WriteAllText(path, JsonConvert.SerializeObject(NewUser(), Formatting.Indented));
            var user = JsonConvert.DeserializeObject<User>(File.ReadAllText(path));
            error = user is { Id.Length: > 0, Friends: not null } ? null : $"{path} is incomplete";
            return error is null ? user : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            error = exception.Message;
            return null;
        }
    }

    private static User NewUser() =>
        new(Guid.NewGuid().ToString("N"), [.. Enumerable.Range(1, 3).Select(ResidentSocialIds.Of)]);

    private sealed record User(string Id, string[] Friends)
    {
        public JObject ToGraph() =>
            JObject.FromObject(
                new
                {
                    id = Id,
                    name = UserName,
                    friends = new
                    {
                        data = Friends.Select(id => new { name = id, id }),
                        summary = new { total_count = Friends.Length },
                    },
                }
            );
    }
}
