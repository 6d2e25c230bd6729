using Corvane.Models.DTO;
using Corvane.Models.Enums;
using Corvane.SDK;
using Newtonsoft.Json.Linq;
using Solmira.Common.Platform.SignIn;

namespace Solmira.Resort.Friends.Account;

internal sealed record FacebookFriendInfo(string Name, string ID);

/// <summary>Logs in to the social network, links its user to the player, and finds which of their friends play.</summary>
internal sealed partial class FacebookManager
{
    public const SocialMediaPlatform PLATFORM = SocialMediaPlatform.FACEBOOK;

    private const string CONNECTED_KEY = "facebook_connected";
    private const string LOGGED_BEFORE_KEY = "facebook_logged_before";

    private static readonly string[] s_permissions = ["public_profile", "email", "user_friends"];

    [Inject]
    private readonly IFriendsLogin m_sdk = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    private readonly User m_user = Runtime.Current.Get<User>();
    private (Action? Success, Action<string>? Failure) m_callbacks;

    /// <summary>The backend has said who the friends are, which may be after the login has succeeded.</summary>
    public event Action? FriendsChanged;

    public bool IsFacebookActive => m_settings.Get("", "facebook_active", true);
    public bool IsLoggedIn => !string.IsNullOrWhiteSpace(UserID);
    public static bool IsLoggedInBefore => FennickPlayerPrefs.GetBool(LOGGED_BEFORE_KEY);

    public string UserID => m_user.Id;
    public string UserName => m_user.Name;
    public string UserEmail => m_user.Email;
    public long UserTotalFriends => m_user.TotalFriends;
    public IReadOnlyList<FacebookFriendInfo> FacebookFriends => m_user.Friends;

    /// <summary>Known only after a login in this run. A logout keeps them.</summary>
    public IReadOnlyList<string> FriendsPlayerIds => m_user.FriendsPlayerIds;

    /// <summary>Runs one of the two callbacks. The failure's text is empty if the player has cancelled.</summary>
    public void Login(Action? onLoginSuccess, Action<string>? onLoginFailure)
    {
        m_callbacks = (onLoginSuccess, onLoginFailure);
        m_sdk.LogInWithReadPermissions(s_permissions, OnLogInComplete);
    }

    public void Logout()
    {
        m_sdk.LogOut();
        m_user.Id = "";
        FennickPlayerPrefs.Set(CONNECTED_KEY, false);
    }

    private static string TextOf(JToken token, string key) =>
        token[key] is { Type: JTokenType.String } text ? text.ToString() : "";

    private void OnLogInComplete(LoginResult? result)
    {
        if (result is null)
            Refuse("Facebook login result null");
        else if (result.Error is { Length: > 0 } error)
            Refuse($"Facebook login error: {error}", error);
        else if (result is { Cancelled: false, RawResult: not "" } && m_sdk.IsLoggedIn)
            m_sdk.Get("me?fields=id,name,email,friends", OnUserData);
        else
            Refuse("Unexpected Login result");

        void Refuse(string warning, string error = "")
        {
            Log.Warning($"[FacebookManager].[OnLogInComplete] {warning}.");
            Fail(error);
        }
    }

    private void OnUserData(GraphResult? result)
    {
        if (result is not { Answer: { } answer, Error: null or "", Cancelled: false })
        {
            Fail(result?.Error ?? "");
            return;
        }
        (m_user.Id, m_user.Name, m_user.Email) = (
            TextOf(answer, "id"),
            TextOf(answer, "name"),
            TextOf(answer, "email")
        );
        if (answer["friends"] is JObject friends)
            ReadFriends(friends);

        if (FennickPlayerPrefs.GetBool(CONNECTED_KEY))
            Succeed();
        else
            CorvaneSDK.SocialMediasController.Connect(UserID, PLATFORM, _ => Succeed(), OnConnectFailure);
    }

    private void ReadFriends(JObject friends)
    {
        m_user.TotalFriends = (long?)friends["summary"]?["total_count"] ?? 0;
        m_user.Friends =
        [
            .. (friends["data"] ?? new JArray())
                .Select(friend => new FacebookFriendInfo(TextOf(friend, "name"), TextOf(friend, "id")))
                .Where(friend => !string.IsNullOrWhiteSpace(friend.ID)),
        ];
        if (m_user.Friends is [])
            SetFriendsPlayerIds([]);
        else
            CorvaneSDK.SocialMediasController.GetPlayerIdsBySocialMedias(
                [.. m_user.Friends.Select(friend => new SocialMediaDTO(friend.ID, PLATFORM))],
                answer => SetFriendsPlayerIds([.. answer.Identifiers.Select(media => media.PlayerId!)]),
                OnGetFriendsError
            );
    }

    private void OnGetFriendsError(CorvaneError error)
    {
        Log.Error($"[FacebookManager].[OnGetFriendsError] Error getting friends player ids:\n{error.Message}");
        SetFriendsPlayerIds([]);
    }

    private void SetFriendsPlayerIds(List<string> playerIds)
    {
        m_user.FriendsPlayerIds = playerIds;
        FriendsChanged?.Invoke();
    }

    // The callback still needs the id. Afterwards the player is logged out, and so can try again.
    private void OnConnectFailure(CorvaneError error)
    {
        Fail(error.Message);
        Logout();
    }

    private void Succeed()
    {
        (var callbacks, m_callbacks) = (m_callbacks, default);
        FennickPlayerPrefs.Set(LOGGED_BEFORE_KEY, true);
        FennickPlayerPrefs.Set(CONNECTED_KEY, true);
        callbacks.Success?.Invoke();
    }

    private void Fail(string error)
    {
        (var callbacks, m_callbacks) = (m_callbacks, default);
        callbacks.Failure?.Invoke(error);
    }

    /// <summary>Lasts for the whole run, where the manager lasts for a scene.</summary>
    private sealed class User
    {
        public string Id { get; set; } = "";
        public string Name { get; set; } = "";
        public string Email { get; set; } = "";
        public long TotalFriends { get; set; }
        public List<FacebookFriendInfo> Friends { get; set; } = [];
        public List<string> FriendsPlayerIds { get; set; } = [];
    }
}
