using System.Security.Cryptography;
using System.Text;

namespace Solmira.Common.Core.Storage;

/// <summary>Keeps a copy of saved data that is about to be replaced, so that it can be recovered by hand.</summary>
public static class SetAside
{
    public const string FOLDER = "set-aside";

    /// <summary>The same text under the same name is kept once.</summary>
    public static void Keep(string name, string text)
    {
        if (Runtime.Current.Host.DataFolder is not { Length: > 0 } dataFolder)
            return;
        var digest = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)), 0, 6);
        var folder = Directory.CreateDirectory(Path.Combine(dataFolder, FOLDER));
        File.WriteAllText(Path.Combine(folder.FullName, $"{name}.{digest}.txt"), text);
    }
}
