using Corvane.Http;
using Corvane.Models;
using Corvane.Runtime;

namespace Corvane.SDK.Internal;

public static partial class CorvaneHttp
{
    private static void OnHandleRequest<TResponse>(
        IWebRequest request,
        Action<TResponse>? onSuccess,
        Action<CorvaneError>? onFailure
    )
    {
        using (request)
        {
            try
            {
                if (ValidateRequest(request, Fail))
                    Deliver(request, onSuccess, Fail);
            }
            catch (Exception e)
            {
                Log.Error($"Unknown Error dealing with {typeof(TResponse).FullName}!\n {WithCause(e)}");
                Fail(new CorvaneError(e.Message) { CorvaneErrorCode = CorvaneErrorCode.UNKNOWN });
            }
        }

        void Fail(CorvaneError error)
        {
            error.Action = typeof(TResponse).FullName;
            onFailure?.Invoke(error);
        }
    }

    /// <summary>
    /// False when no answer came; <paramref name="fail"/> then runs once the probe has found out why.
    /// </summary>
    private static bool ValidateRequest(IWebRequest request, Action<CorvaneError> fail)
    {
        if (!request.HasError)
            return true;

        var message = request.ErrorMessage;
        HasInternet(isOnline =>
        {
            Log.Error($"Couldn't Finish WebRequest!\n{message}\nIs Device Online?: {isOnline}");
            var kind = isOnline ? CorvaneErrorCode.CONNECTION_ERROR : CorvaneErrorCode.LOCAL_INTERNET_ERROR;
            Log.Guard(new CorvaneError(message) { CorvaneErrorCode = kind }, fail);
        });
        return false;
    }

    private static void Deliver<TResponse>(IWebRequest request, Action<TResponse>? onSuccess, Action<CorvaneError> fail)
    {
        var body = request.DownloadDataAsText;
        var kind = ValidateResponse(request, body);
        if (kind == CorvaneErrorCode.NONE)
        {
            if (ValidateJson<TResponse>(body, out var response))
            {
                onSuccess?.Invoke(response!);
                return;
            }
            kind = CorvaneErrorCode.SERIALIZATION_ERROR;
        }

        ValidateJson<CorvaneError>(body, out var reported);
        fail(new CorvaneError(reported?.Message ?? "") { RawBody = body, CorvaneErrorCode = kind });
    }

    private static CorvaneErrorCode ValidateResponse(IWebRequest request, string body)
    {
        if (request.ResponseCode < 400)
            return CorvaneErrorCode.NONE;

        Log.Error($"WebRequest returned an error!\n{request.ErrorMessage}\nRaw Response: {body}");
        return request.ResponseCode < 500 ? CorvaneErrorCode.VALIDATION_ERROR : CorvaneErrorCode.CRITICAL_ERROR;
    }

    private static bool ValidateJson<T>(string body, out T? payload)
    {
        try
        {
            payload = Wire.ReadEnvelope<T>(body);
            return true;
        }
        catch (Exception e)
        {
            Log.Error($"Could not deserialize web request response into {typeof(T).FullName}!\n{body}\n{WithCause(e)}");
            payload = default;
            return false;
        }
    }

    private static string WithCause(Exception e) => $"{e.Message}\n{e.InnerException?.Message}";
}
