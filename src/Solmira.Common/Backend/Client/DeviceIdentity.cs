using System.Security.Cryptography;

namespace Corvane.SDK;

using Runtime = Solmira.Engine.Runtime;

/// <summary>
/// The id by which the backend knows this data folder. It is the only key to the account: it has a file of its own, so
/// that it outlives the preferences, and it must never be logged or shown.
/// </summary>
public static class DeviceIdentity
{
    public const string FILE_NAME = "device-id";

    private const int HEX_DIGITS = 32;

    public static string Id => Runtime.Current.Get<Known>().Id;

    /// <summary>Takes the id out of a text that others will see.</summary>
    public static string Mask(string text) => text.Replace(Id, "***");

    private static string ReadOrCreate(string dataFolder)
    {
        var fresh = RandomNumberGenerator.GetHexString(HEX_DIGITS, lowercase: true);
        if (dataFolder == "")
            return fresh;

        var path = Path.Combine(dataFolder, FILE_NAME);
        var stored = File.Exists(path) ? File.ReadAllText(path).Trim() : null;
        var digits = string.Concat(stored?.Where(char.IsAsciiHexDigit) ?? []);
        var id = digits.Length == HEX_DIGITS ? digits : fresh;
        if (id == stored)
            return id;

        if (stored is not null)
            KeepDamaged(path);
        Directory.CreateDirectory(dataFolder);
        WriteDurably(path, id);
        return id;
    }

    /// <summary>If the id cannot be made out, the new account takes over the device's save.</summary>
    private static void KeepDamaged(string path)
    {
        var copy = $"{path}.damaged-{File.GetLastWriteTimeUtc(path):yyyyMMdd-HHmmss}";
        File.Copy(path, copy, overwrite: true);
        Log.Error($"[DeviceIdentity] {path} is damaged; it has been kept as {copy}.");
    }

    /// <summary>The id is on the disk, whole, before any account can be made for it.</summary>
    private static void WriteDurably(string path, string id)
    {
        var options = new FileStreamOptions
        {
            Mode = FileMode.Create,
            Access = FileAccess.Write,
            Options = FileOptions.WriteThrough,
        };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;

        var draft = path + ".new";
        using (var writer = new StreamWriter(draft, options))
            writer.Write(id);
        File.Move(draft, path, overwrite: true);
    }

    private sealed class Known
    {
        public string Id { get; } = ReadOrCreate(Runtime.Current.Host.DataFolder);
    }
}
