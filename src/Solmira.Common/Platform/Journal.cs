using System.Text;
using Newtonsoft.Json;

namespace Solmira.Common.Platform;

/// <summary>A file in the data folder with one JSON object on each line, in which a local service keeps its records.</summary>
internal sealed class Journal(string fileName)
{
    private const long LARGEST_SIZE = 16 << 20;

    private readonly string m_path = Path.Combine(Runtime.Current.Host.DataFolder, fileName);

    /// <summary>False without a data folder, and from the first write that fails.</summary>
    public bool IsWritable { get; private set; } = Runtime.Current.Host.DataFolder != "";

    private string OlderPath => m_path + ".old";

    public void Append(object record) =>
        Change(() =>
        {
            if (new FileInfo(m_path) is { Exists: true, Length: > LARGEST_SIZE })
                File.Move(m_path, OlderPath, overwrite: true);
            File.AppendAllBytes(m_path, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(record) + "\n"));
        });

    public void Clear() =>
        Change(() =>
        {
            File.Delete(m_path);
            File.Delete(OlderPath);
        });

    private void Change(Action change)
    {
        try
        {
            if (IsWritable)
                change();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // A full disk must not break the fight that is being reported, and an error would be reported here again.
            IsWritable = false;
            Log.Warning($"Nothing more is written to {fileName} in this run: {exception.Message}");
        }
    }
}
