/*
 * Reads regattas with GET, either the latest from "regattas" or one by its id from
 * "regattas/{id}", so the id in the path tells the calls apart. Both answers may hold null in
 * Regatta, which callers must test before use.
 */
namespace Corvane.Models.Requests.Regattas;

/// <summary>Reads the latest regatta.</summary>
public static class GetLastRegatta
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattas";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response(RegattaDTO? Regatta) : CorvaneResponse;
}

/// <summary>Reads one regatta.</summary>
public static class GetRegattaById
{
    public sealed record Request(int Id) : CorvaneRequest<Response>
    {
        public const string END_POINT = "regattas/{id}";
        protected override Route Route => Route.Get(END_POINT, Id);
    }

    public sealed record Response(RegattaDTO? Regatta) : CorvaneResponse;
}
