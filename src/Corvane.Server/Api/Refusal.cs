/*
 * Carries an HTTP status and a message as an exception, so that a check anywhere below a handler
 * can end the request. The factory methods only create it; callers throw it, or return it first as
 * GuildsApi.Obstacle does.
 */
namespace Corvane.Server.Api;

/// <summary>Ends a request with a 4xx answer and undoes whatever it had written.</summary>
internal sealed class Refusal(int status, string message) : Exception(message)
{
    public int Status { get; } = status;

    public static Refusal BadRequest(string message) => new(StatusCodes.Status400BadRequest, message);

    public static Refusal Unauthorized() => new(StatusCodes.Status401Unauthorized, LoginPlayer.REQUIRED);

    public static Refusal Forbidden(string message) => new(StatusCodes.Status403Forbidden, message);

    public static Refusal NotFound(string message) => new(StatusCodes.Status404NotFound, message);

    public static Refusal Conflict(string message) => new(StatusCodes.Status409Conflict, message);
}
