using System.Xml.Linq;

namespace Solmira.Engine.Drawing.Motion;

internal static class SvgLayers
{
    /// <summary>A drawing with only some of its layers, and whatever those borrow from the others.</summary>
    /// <param name="layers">All the elements of the root that show something.</param>
    /// <param name="shown">Those to keep.</param>
    /// <param name="inherited">Attributes that they are all given.</param>
    public static Sprite Showing(
        this XElement svg,
        string name,
        IReadOnlyList<XElement> layers,
        IReadOnlyList<XElement> shown,
        XAttribute? inherited = null
    )
    {
        var text = string.Concat(shown);
        var lenders = layers
            .Except(shown)
            .Where(other =>
                other
                    .DescendantsAndSelf()
                    .Attributes("id")
                    .Any(id => text.Contains($"#{id.Value}\"") || text.Contains($"#{id.Value})"))
            );
        var drawing = new XElement(
            svg.Name,
            svg.Attributes(),
            inherited,
            svg.Elements().Except(layers),
            new XElement(svg.Name.Namespace + "defs", lenders),
            shown
        );
        return Sprite.FromLayers(name, drawing.ToString(SaveOptions.DisableFormatting));
    }
}
