namespace Corvane.Runtime.Controllers;

/// <summary>Lets a controller take what it keeps from an answer before the caller sees it.</summary>
internal static class Callbacks
{
    public static Action<T> After<T>(this Action<T>? onSuccess, Action<T?> keep) =>
        response =>
        {
            keep(response);
            onSuccess?.Invoke(response);
        };
}
