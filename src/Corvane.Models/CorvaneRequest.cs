namespace Corvane.Models;

/// <summary>A backend operation answered by <typeparamref name="T"/>. The object itself is the request body.</summary>
public abstract record CorvaneRequest<T>
    where T : CorvaneResponse
{
    protected abstract Route Route { get; }

    public HttpMethod GetHttpMethod() => Route.Method;

    /// <summary>Path and query, relative to the backend's base address.</summary>
    /// <exception cref="ArgumentException">A value cannot stand in the address.</exception>
    public Uri GetEndPoint() => Route.ToUri();
}

/// <summary>The payload of a successful answer.</summary>
public abstract record CorvaneResponse;
