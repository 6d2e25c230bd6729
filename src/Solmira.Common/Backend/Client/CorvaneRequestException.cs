/// <summary>
/// An exchange gone wrong, for callers that would rather throw than call back. Nothing calls this yet.
/// </summary>
public sealed class CorvaneRequestException(Corvane.Http.IWebRequest? request) : Exception
{
    public string Uri { get; } = request?.Uri.ToString() ?? "Null";
    public string ResponseBody { get; } = request is { ResponseCode: > 0 } ? request.DownloadDataAsText : "Null";
    public override string Message => $"Uri: {Uri}\nResponse Body: \"{ResponseBody}\"";
}
