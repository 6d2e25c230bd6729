/*
 * Filters nodes for raycasters by comparing layer names exactly.
 */
namespace Solmira.Engine.Input;

/// <summary>A set of <see cref="Node.Layer"/> names.</summary>
public sealed class LayerMask
{
    /// <summary>
    /// Null admits every layer, while an empty array, as from Of(), admits none.
    /// </summary>
    private readonly string[]? m_layers;

    private LayerMask(string[]? layers) => m_layers = layers;

    public static LayerMask Everything { get; } = new(null);

    public static LayerMask Of(params string[] layers) => new(layers);

    public bool Contains(string layer) => m_layers is null || m_layers.Contains(layer);
}
