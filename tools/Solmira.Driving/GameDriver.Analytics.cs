using Newtonsoft.Json.Linq;
using Solmira.Common.Platform.Analytics;

namespace Solmira.Driving;

public sealed partial class GameDriver
{
    /// <summary>The parameters of each analytics event of a name in the data folder, oldest first.</summary>
    public List<JObject> AnalyticsEvents(string name) =>
        [
            .. from line in ReadJournal(LocalEventRecorder.FILE_NAME)
            where (string?)line["name"] == name
            select (JObject)line["parameters"]!,
        ];

    /// <summary>What one of the local services has written to its file.</summary>
    public List<JObject> ReadJournal(string fileName)
    {
        var path = Path.Combine(DataDir, fileName);
        return File.Exists(path) ? [.. File.ReadLines(path).Select(JObject.Parse)] : [];
    }
}
