using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Modules;

/// <summary>Lets a scene follow the modules of one kind, those that are running already included.</summary>
internal abstract class EventModuleWatcher : Component
{
    internal required Type m_typeToWatch;

    [Inject]
    private readonly IEventManager m_eventManager = null!;

    protected bool IsAnyRunning => m_eventManager.GetCurrentEvents().Any(one => one.HasModule(m_typeToWatch));

    protected abstract void OnSelectedEventModuleActivated(IEventModule eventModule);

    protected abstract void OnSelectedEventModuleDeactivated(IEventModule eventModule);

    protected override void OnCreate()
    {
        m_eventManager.OnEventModuleActivated += OnActivated;
        m_eventManager.OnEventModuleDeactivated += OnDeactivated;
    }

    protected override void OnStart() =>
        Array.ForEach(m_eventManager.GetActiveEventModules<IEventModule>(), OnActivated);

    protected override void OnDestroy()
    {
        m_eventManager.OnEventModuleActivated -= OnActivated;
        m_eventManager.OnEventModuleDeactivated -= OnDeactivated;
    }

    private void OnActivated(IEventModule module)
    {
        if (m_typeToWatch.IsInstanceOfType(module))
            OnSelectedEventModuleActivated(module);
    }

    private void OnDeactivated(IEventModule module)
    {
        if (m_typeToWatch.IsInstanceOfType(module))
            OnSelectedEventModuleDeactivated(module);
    }
}

/// <summary>Shows a node while a module of its kind runs.</summary>
internal sealed class ActivatorEventModuleWatcher : EventModuleWatcher
{
    internal required Node? m_target;

    protected override void OnSelectedEventModuleActivated(IEventModule eventModule) => m_target?.SetActive(true);

    // Where one event follows another without a gap, the new one starts before the old one finishes.
    protected override void OnSelectedEventModuleDeactivated(IEventModule eventModule) =>
        m_target?.SetActive(IsAnyRunning);
}
