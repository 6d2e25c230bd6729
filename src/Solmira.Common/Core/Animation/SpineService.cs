namespace Solmira.Common.Core.Animation;

/// <summary>The features' way to skeletons: <see cref="Core"/> plays clips and <see cref="Events"/> listens to them.</summary>
public sealed class SpineService : IInitializable
{
    [Inject]
    private readonly SpineManager m_spineManager = null!;

    public SpineCoreService Core { get; private set; } = null!;

    public SpineEventService Events { get; private set; } = null!;

    public void Initialize()
    {
        Events = new SpineEventService();
        Core = new SpineCoreService(m_spineManager);
    }
}
