using System.Collections.Concurrent;

namespace Solmira.Engine.Drawing.Rasters;

/// <summary>Parses sprites ahead of their use and sketches the scenery among them, in the order given, on threads of its own.</summary>
internal sealed class Warmer(PictureCache cache) : IDisposable
{
    private const float SCENERY_PIXELS = 2_000_000;
    private const float SKETCH_SCALE = 0.25f;
    private const int CORES_PER_THREAD = 4;

    private readonly ConcurrentQueue<IEnumerable<Sprite>> m_waiting = new();
    private readonly Task[] m_threads =
    [
        .. Enumerable.Repeat(Task.CompletedTask, Math.Clamp(Environment.ProcessorCount / CORES_PER_THREAD, 1, 2)),
    ];

    public bool IsBusy => Array.Exists(m_threads, thread => !thread.IsCompleted);

    public void Add(IEnumerable<Sprite> sprites) => m_waiting.Enqueue(sprites);

    public void Start()
    {
        for (var i = 0; i < m_threads.Length; i++)
            if (!m_waiting.IsEmpty && m_threads[i].IsCompleted)
                m_threads[i] = Task.Factory.StartNew(PrepareAll, TaskCreationOptions.LongRunning);
    }

    public void Dispose()
    {
        m_waiting.Clear();
        Task.WaitAll(m_threads);
    }

    private void PrepareAll()
    {
        while (m_waiting.TryDequeue(out var sprites))
            try
            {
                foreach (var sprite in sprites)
                    Prepare(sprite);
            }
            catch (Exception)
            {
                // What is broken keeps its error, which is logged if it is ever used.
            }
        NativeHeap.Trim();
    }

    private void Prepare(Sprite sprite)
    {
        using var drawing = sprite.Source.Open(cache);
        if (sprite.Size.X * sprite.Size.Y >= SCENERY_PIXELS)
            sprite.Source.Sketch ??= new Sketch(drawing.Picture, sprite.Area, SKETCH_SCALE);
    }
}
