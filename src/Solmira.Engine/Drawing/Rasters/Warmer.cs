using System.Collections.Concurrent;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Parses sprites ahead of their use and sketches the scenery among them, in the order given, on a thread of its own.</summary>
internal sealed class Warmer(PictureCache cache) : IDisposable
{
    private const float SCENERY_PIXELS = 2_000_000;
    private const float SKETCH_SCALE = 0.25f;

    private readonly ConcurrentQueue<Sprite> m_waiting = new();
    private Task m_work = Task.CompletedTask;

    public void Add(IEnumerable<Sprite> sprites)
    {
        foreach (var sprite in sprites)
            m_waiting.Enqueue(sprite);
    }

    public void Start()
    {
        if (!m_waiting.IsEmpty && m_work.IsCompleted)
            m_work = Task.Factory.StartNew(ParseAll, TaskCreationOptions.LongRunning);
    }

    public void Dispose()
    {
        m_waiting.Clear();
        m_work.Wait();
    }

    private void ParseAll()
    {
        while (m_waiting.TryDequeue(out var sprite))
            try
            {
                Prepare(sprite);
            }
            catch (Exception)
            {
                // The sprite keeps its error, which is logged if it is ever drawn.
            }
    }

    private void Prepare(Sprite sprite)
    {
        var picture = sprite.Source.Get(cache);
        if (sprite.Size.X * sprite.Size.Y >= SCENERY_PIXELS)
            sprite.Source.Sketch ??= new Sketch(sprite.Area, new Pixels(picture, sprite.Area, SKETCH_SCALE));
    }
}
