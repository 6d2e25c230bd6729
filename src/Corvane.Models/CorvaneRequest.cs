using System.Runtime.CompilerServices;

namespace Corvane.Models;

/// <summary>A backend operation. The object itself is the request body.</summary>
public abstract record CorvaneRequest
{
    /// <summary>Its verb and template are the same for all requests of a type; only what fills them differs.</summary>
    protected abstract Route Route { get; }

    /// <summary>The verb and path template of a type's requests, for the server to listen at.</summary>
    public static (HttpMethod Method, string Path) RouteOf<T>()
        where T : CorvaneRequest
    {
        var route = ((T)RuntimeHelpers.GetUninitializedObject(typeof(T))).Route;
        return (route.Method, route.Template.Split('?')[0]);
    }

    public HttpMethod GetHttpMethod() => Route.Method;

    /// <summary>Path and query, relative to the backend's base address.</summary>
    /// <exception cref="ArgumentException">A value cannot stand in the address.</exception>
    public Uri GetEndPoint() => Route.ToUri();
}

/// <summary>A backend operation answered by <typeparamref name="T"/>.</summary>
public abstract record CorvaneRequest<T> : CorvaneRequest
    where T : CorvaneResponse;

/// <summary>The payload of a successful answer.</summary>
public abstract record CorvaneResponse;
