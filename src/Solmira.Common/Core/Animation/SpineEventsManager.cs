using System.Runtime.CompilerServices;

namespace Solmira.Common.Core.Animation;

/// <summary>Starts and stops the particle effects that clips' events name, reusing stopped copies under the same parent.</summary>
public sealed class SpineEventsManager
{
    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Container m_instatiator = null!;

    // A parent that is gone takes its effects along.
    private readonly ConditionalWeakTable<Node, List<Node>> m_particlesByTransform = new();

    /// <param name="key">The effect's name in lower case.</param>
    /// <param name="position">A point of the world.</param>
    public void PlayParticle(string key, Vector2 position, Node transformParent)
    {
        var effect =
            EffectsUnder(transformParent)?.FindLast(copy => copy.Name == key && !copy.IsActiveSelf)
            ?? MakeEffect(key, transformParent);
        if (effect is null)
            return;

        effect.SetParent(transformParent);
        effect.Position = position;
        effect.SetActive(true);
    }

    /// <summary>Hides the oldest running copy only.</summary>
    public void StopParticle(string key, Node transformParent) =>
        EffectsUnder(transformParent)
            ?.Find(copy => copy.Name.Equals(key, StringComparison.OrdinalIgnoreCase) && copy.IsActiveSelf)
            ?.SetActive(false);

    private List<Node>? EffectsUnder(Node parent)
    {
        m_particlesByTransform.TryGetValue(parent, out var effects);
        effects?.RemoveAll(static effect => effect.IsDestroyed);
        return effects;
    }

    /// <summary>The copy is inactive, so that it emits nothing before it is in place.</summary>
    private Node? MakeEffect(string key, Node parent)
    {
        if (m_assetService.GetSpineParticle(key) is not { } template)
            return null;

        var effect = template();
        effect.Name = key.ToLowerInvariant();
        effect.SetActive(false);
        m_instatiator.Instantiate(effect, parent).Rotation = 0;
        m_particlesByTransform.GetOrCreateValue(parent).Add(effect);
        return effect;
    }
}
