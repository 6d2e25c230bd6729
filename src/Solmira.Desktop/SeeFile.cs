using Solmira.Hosting.Seeing;

namespace Solmira.Desktop;

/// <summary>Keeps a file of what is on the screen, so that a script outside the process knows where to click.</summary>
internal sealed class SeeFile(string path)
{
    private const double INTERVAL_SECONDS = 0.2;

    private double m_due;

    public void Update()
    {
        if (Time.RealSinceStart < m_due)
            return;
        m_due = Time.RealSinceStart + INTERVAL_SECONDS;
        var sight = new Sight();
        File.WriteAllLines(
            $"{path}.new",
            [
                $"frame {Time.FrameCount} of {Runtime.Current.Scenes.Active.Name}",
                $"camera {Camera.Main?.Node.Position.X:F1} {Camera.Main?.Node.Position.Y:F1} {Camera.Main?.Size:F1}",
                $"{sight}",
                .. sight.Things.Select(thing => $"{thing}"),
            ]
        );
        File.Move($"{path}.new", path, overwrite: true);
    }
}
