namespace Solmira.Common.Platform.SignIn;

/// <summary>
/// Signs in as an identity that is made up once for each data folder. It lies in a file of its own because an account
/// outlives the preferences, and its name is invented because other players get to see it.
/// </summary>
public sealed class LocalSocialPlatform : ISocialPlatform
{
    public const string FILE_NAME = "sign-in-id";

    private static readonly string[] s_moods = ["Sunny", "Brave", "Merry", "Swift", "Lucky", "Salty", "Bold", "Breezy"];
    private static readonly string[] s_beasts = ["Otter", "Gecko", "Crab", "Heron", "Turtle", "Parrot", "Seal", "Fox"];

    public SocialUser? LocalUser { get; private set; }

    public void Authenticate(Action<bool> onComplete)
    {
        try
        {
            LocalUser ??= UserOf(ReadOrMakeId(Runtime.Current.Host.DataFolder));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The sign-in identity cannot be kept: {exception.Message}");
        }
        Runtime.Current.Post(() => onComplete(LocalUser is not null));
    }

    public override string ToString() => "Local";

    private static Guid ReadOrMakeId(string folder)
    {
        if (folder == "")
            return Guid.NewGuid();
        var path = Path.Combine(folder, FILE_NAME);
        if (!File.Exists(path) || !Guid.TryParse(File.ReadAllText(path), out var id))
            File.WriteAllText(path, (id = Guid.NewGuid()).ToString("N"));
        return id;
    }

    private static SocialUser UserOf(Guid id)
    {
        var bytes = id.ToByteArray();
        var name = $"{s_moods[bytes[0] % s_moods.Length]}{s_beasts[bytes[1] % s_beasts.Length]}";
        return new SocialUser(id.ToString("N"), name);
    }
}
