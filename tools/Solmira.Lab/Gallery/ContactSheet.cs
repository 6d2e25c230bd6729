namespace Solmira.Lab.Gallery;

/// <summary>A grid of captioned cells, in a picture as large as they need.</summary>
internal sealed class ContactSheet : IDisposable
{
    private const float MARGIN = 10;
    private const float CAPTION_HEIGHT = 26;

    private static readonly TextStyle s_caption = new() { Size = 17, Outline = Color.Hex(0x24303A) };

    private readonly List<LogEntry> m_log = [];
    private readonly List<(string Caption, Node Content)> m_cells = [];
    private readonly Runtime m_runtime;

    /// <summary>Makes a game current, in which the cells' art can be looked up.</summary>
    public ContactSheet() =>
        m_runtime = new Runtime(new HostServices { ContentFolder = ContentFolder.Find(), WriteLog = m_log.Add });

    /// <summary>The content's node is given the size of a cell, in pixels.</summary>
    public void Add(string caption, Node content) => m_cells.Add((caption, content));

    public void Save(string path, int columns, Vector2 cell)
    {
        var pitch = cell + new Vector2(2 * MARGIN, 2 * MARGIN + CAPTION_HEIGHT);
        var rows = (m_cells.Count + columns - 1) / columns;
        m_runtime.ScreenSize = Vector2.Round(pitch * new Vector2(Math.Min(columns, m_cells.Count), rows));

        var sheet = new Node("Sheet") { LocalScale = new Vector2(1 / Canvas.ScreenScale) };
        foreach (var (index, (caption, content)) in m_cells.Index())
        {
            var middle =
                pitch * new Vector2(index % columns + 0.5f, rows - index / columns - 0.5f) - m_runtime.ScreenSize / 2;
            content.Size = cell;
            content.LocalPosition += middle + new Vector2(0, CAPTION_HEIGHT / 2);
            var label = new Node
            {
                Size = new Vector2(pitch.X, CAPTION_HEIGHT),
                LocalPosition = middle - new Vector2(0, (cell.Y + MARGIN) / 2),
            };
            sheet.Add(
                content,
                label.With(
                    new Label
                    {
                        Text = caption,
                        Style = s_caption,
                        Literal = true,
                        ShrinkToFit = true,
                    }
                )
            );
        }

        m_runtime.Scenes.Active.Add(Stage.Camera(), Stage.Canvas().Add(sheet));
        m_runtime.Step(0);
        Screenshot.Save(m_runtime, path);
        if (m_log.Find(entry => entry.Level != LogLevel.Info) is { } problem)
            throw new DriverException(problem.ToString());
    }

    public void Dispose() => m_runtime.Dispose();
}
