namespace Solmira.Common.UI.Motion;

/// <summary>
/// Plays several configured tweens together, leaving out those that play by themselves. Nothing calls this yet.
/// </summary>
public sealed class EasyTweenGroup(params EasyTweenBase[] components) : Component
{
    private readonly List<EasyTweenBase> m_components = [.. components];

    /// <summary>Given no components, it takes those of its own node.</summary>
    public void Play() => Animate(() => Node.Components.OfType<EasyTweenBase>());

    /// <summary>Given no components, it takes those of its own node and of the active nodes below.</summary>
    public void PlayWithChildren() => Animate(() => Node.FindAll<EasyTweenBase>());

    private void Animate(Func<IEnumerable<EasyTweenBase>> find)
    {
        if (m_components.Count == 0)
            m_components.AddRange(find());
        foreach (var component in m_components)
        {
            if (component is { IsDestroyed: false, IsPlayOnAwake: false })
                component.Animate();
        }
    }
}
