namespace Solmira.Lab.Crashing;

internal static class Folders
{
    public static void Delete(string path)
    {
        if (Directory.Exists(path))
            Directory.Delete(path, recursive: true);
    }

    /// <summary>In place of whatever the copy held before.</summary>
    public static void Copy(string original, string copy)
    {
        Delete(copy);
        foreach (var path in Directory.GetDirectories(original, "*", SearchOption.AllDirectories).Prepend(original))
        {
            var target = Directory.CreateDirectory(Path.Combine(copy, Path.GetRelativePath(original, path)));
            foreach (var file in Directory.GetFiles(path))
                File.Copy(file, Path.Combine(target.FullName, Path.GetFileName(file)));
        }
    }
}
