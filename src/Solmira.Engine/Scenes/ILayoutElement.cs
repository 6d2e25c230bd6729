namespace Solmira.Engine.Scenes;

/// <summary>A component that knows how large its node would like to be. It calls <see cref="Node.InvalidateLayout"/> when that changes.</summary>
public interface ILayoutElement
{
    /// <param name="availableWidth">The width to wrap at; infinite when nothing limits it.</param>
    Vector2 PreferredSize(float availableWidth);
}
