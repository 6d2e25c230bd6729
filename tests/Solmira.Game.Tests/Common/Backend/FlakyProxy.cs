/*
 * Relays HTTP requests to a real server through a local Kestrel host and spoils some of them.
 * Handle asks NextFault what goes wrong, lets PassOn forward the request unless the fault stops it
 * first, and has Answer copy the reply back. Parallel requests share the random source, the chosen
 * path and its counter, so NextFault and LoseAnswers take one lock. Nothing fails until Flakiness
 * is raised or LoseAnswers is called.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Solmira.Game.Tests.Common.Backend;

/// <summary>Stands before a server, and at random dawdles, hangs up or answers 500, before or after passing a request on.</summary>
internal sealed class FlakyProxy : IDisposable
{
    private readonly HttpClient m_client;
    private readonly WebApplication m_app;
    private readonly Random m_random;
    private string m_deafPath = "";
    private int m_answersToLose;

    public FlakyProxy(string server, int seed)
    {
        m_random = new Random(seed);
        m_client = new(new SocketsHttpHandler { UseProxy = false }) { BaseAddress = new Uri(server) };
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
        m_app = builder.Build();
        m_app.Run(Handle);
        // Task.Run keeps the start away from the caller's synchronization context, on which a
        // blocking wait could deadlock. Port 0 lets the system pick a free port, so Address is
        // known only after this.
        Task.Run(() => m_app.StartAsync()).Wait();
    }

    public enum Fault
    {
        None,
        Slow,
        DropRequest,
        DropAnswer,
        CutAnswer,
        FailRequest,
        FailAnswer,
    }

    public Uri Address => new(m_app.Urls.First());

    /// <summary>The share of requests that go wrong.</summary>
    public double Flakiness { get; set; }
    public HashSet<Fault> Happened { get; } = [];

    /// <summary>Loses the next answers to one path, after the server has done what was asked. The game asks twice at a time.</summary>
    public void LoseAnswers(string path, int count)
    {
        lock (m_random)
            (m_deafPath, m_answersToLose) = (path, count);
    }

    public void Dispose()
    {
        // The host stops before the client goes, since its handlers send through that client.
        Task.Run(() => m_app.DisposeAsync().AsTask()).Wait();
        m_client.Dispose();
    }

    private Fault NextFault(string path)
    {
        lock (m_random)
        {
            // A count of 2 loses two answers: the counter is tested as 2, then 1, then 0, which
            // fails. These losses are not noted in Happened.
            if (path == m_deafPath && m_answersToLose-- > 0)
                return Fault.DropAnswer;
            // The upper bound is exclusive, so the draw is 1 to 6, Slow to FailAnswer; a further
            // Fault needs a higher bound.
            var fault = m_random.NextDouble() < Flakiness ? (Fault)m_random.Next(1, 7) : Fault.None;
            Happened.Add(fault);
            return fault;
        }
    }

    private async Task Handle(HttpContext context)
    {
        var fault = NextFault(context.Request.Path);
        if (fault == Fault.Slow)
            await Task.Delay(50);
        using var answer = fault is Fault.DropRequest or Fault.FailRequest ? null : await PassOn(context.Request);

        if (fault is Fault.FailRequest or Fault.FailAnswer)
        {
            context.Response.StatusCode = 500;
            await context.Response.WriteAsync("<html>Internal Server Error</html>");
            return;
        }
        if (fault is not (Fault.DropRequest or Fault.DropAnswer))
            await Answer(context.Response, answer!, isWhole: fault != Fault.CutAnswer);
        if (fault is not (Fault.None or Fault.Slow))
            context.Abort();
    }

    private async Task<HttpResponseMessage> PassOn(HttpRequest request)
    {
        using var message = new HttpRequestMessage(new(request.Method), $"{request.Path}{request.QueryString}")
        {
            Content = new StreamContent(request.Body),
        };
        // The request's own headers refuse names such as Content-Type, which belong to its
        // content.
        foreach (var (name, value) in request.Headers)
            if (!message.Headers.TryAddWithoutValidation(name, value.ToString()))
                message.Content.Headers.TryAddWithoutValidation(name, value.ToString());
        return await m_client.SendAsync(message);
    }

    private static async Task Answer(HttpResponse response, HttpResponseMessage answer, bool isWhole)
    {
        var body = await answer.Content.ReadAsByteArrayAsync();
        response.StatusCode = (int)answer.StatusCode;
        // The body is already read whole and goes out with a length, which a chunked marker would
        // contradict. NonValidated passes malformed values on unchanged.
        foreach (var (name, value) in answer.Headers.NonValidated.Where(header => header.Key != "Transfer-Encoding"))
            response.Headers[name] = value.ToString();
        // The full length is promised even when only half is sent, say 3 bytes of 7, so the client
        // can tell that the answer was cut.
        response.ContentLength = body.Length;
        await response.Body.WriteAsync(body.AsMemory(0, isWhole ? body.Length : body.Length / 2));
    }
}
