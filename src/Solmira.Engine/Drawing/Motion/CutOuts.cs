using System.Collections.Concurrent;
using System.Xml.Linq;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing.Motion;

/// <summary>Takes a game's pictures apart and traces their shapes, each once and only when asked.</summary>
internal sealed class CutOuts
{
    private readonly PictureCache m_cache = new(Runtime.Current.Host);
    private readonly ConcurrentDictionary<PictureSource, Lazy<MovingPart[]>> m_parts = [];
    private readonly Dictionary<PictureSource, Silhouette> m_silhouettes = [];
    private readonly HashSet<PictureSource> m_warmed = [];
    private readonly Dictionary<PictureSource, Sprite> m_awaited = [];
    private int m_copies;

    /// <summary>Seconds that keep copies of a picture out of step, without touching the game's random numbers.</summary>
    public float NextHeadStart() => ++m_copies * 3.708f % 60;

    /// <summary>Back to front; empty for a picture in which nothing moves. Safe on any thread.</summary>
    public MovingPart[] Of(Sprite sprite) =>
        m_parts.TryGetValue(sprite.Source, out var known) ? known.Value : Add(sprite).Value;

    public Silhouette SilhouetteOf(Sprite sprite)
    {
        if (!m_silhouettes.TryGetValue(sprite.Source, out var shape))
            m_silhouettes[sprite.Source] = shape = new Silhouette(sprite, m_cache);
        return shape;
    }

    /// <summary>Has a sprite taken apart and its parts parsed by the next picture with much new art.</summary>
    public void Warm(Sprite sprite)
    {
        if (!m_parts.TryGetValue(sprite.Source, out var parts) || !parts.IsValueCreated)
            m_awaited.TryAdd(sprite.Source, sprite);
        WarmForLater(sprite);
    }

    /// <summary>The same in the renderer's own time, for which no frame waits.</summary>
    public void WarmForLater(Sprite sprite)
    {
        if (m_warmed.Add(sprite.Source))
            Runtime.Current.Get<Renderer>().Warm(Frames());

        IEnumerable<Sprite> Frames()
        {
            foreach (var frame in Of(sprite).SelectMany(part => part.Frames))
                yield return frame;
        }
    }

    /// <summary>Takes apart, side by side, all that are awaited: the first picture of a scene needs most of them.</summary>
    public void CutWarmed()
    {
        Parallel.ForEach(
            m_awaited.Values,
            sprite =>
            {
                try
                {
                    Of(sprite);
                }
                catch (Exception)
                {
                    // What is broken keeps its error, which is logged if it is ever used.
                }
            }
        );
        m_awaited.Clear();
    }

    private static bool Moves(XElement element) => element.Attribute("data-motion") is not null;

    private Lazy<MovingPart[]> Add(Sprite sprite) =>
        m_parts.GetOrAdd(sprite.Source, new Lazy<MovingPart[]>(() => Cut(sprite)));

    private MovingPart[] Cut(Sprite sprite)
    {
        if (sprite.Source.ReadSvg?.Invoke() is not { } text || !text.Contains("data-motion"))
            return [];
        var svg = XElement.Parse(text);
        var shown = svg.Elements().Where(element => element.Name.LocalName is not ("style" or "defs")).ToList();

        List<MovingPart> parts = [];
        for (var start = 0; start < shown.Count; )
        {
            // Neighbours that stand still are one part.
            var run = shown[start..].TakeWhile(element => !Moves(element)).DefaultIfEmpty(shown[start]).ToList();
            var parent = parts.Find(part => part.Id == (string?)run[0].Attribute("data-parent"));
            var frames = MovingPart.Variants(run).Select(frame => Trimmed(svg.Showing(sprite.Name, shown, run, frame)));
            parts.Add(new MovingPart(run[0], parts.Count, parent, [.. frames]));
            start += run.Count;
        }
        return [.. parts];
    }

    /// <summary>Without its empty margins, in pixels from the whole picture's top left corner.</summary>
    private Sprite Trimmed(Sprite whole)
    {
        var used = new Silhouette(whole, m_cache).Used;
        return whole.Crop(used.Left, used.Top, used.Width, used.Height) with
        {
            Pivot = new Vector2(-used.Left / used.Width, used.Bottom / used.Height),
            PixelsPerUnit = 1,
        };
    }
}
