using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Screens;

/// <summary>The view of one kind of module on the event screen.</summary>
internal interface IEventScreenModuleTab
{
    Type ModuleType { get; }

    /// <summary>What the screen makes for it, from the module, at each selection.</summary>
    Type ModuleControllerType { get; }

    void SetEnabled(IEventScreenController screenController, IEventScreenModuleTabController tabController);

    void SetDisabled();
}

internal interface IEventScreenModuleTabController;

internal interface IEventScreenModuleTabController<out TEventModule> : IEventScreenModuleTabController
    where TEventModule : IEventModule
{
    TEventModule EventModule { get; }
}

internal abstract class EventScreenModuleTab<TEventModule, TEventScreenModuleTabController>
    : Component,
        IEventScreenModuleTab
    where TEventModule : IEventModule
    where TEventScreenModuleTabController : class, IEventScreenModuleTabController<TEventModule>
{
    public Type ModuleType => typeof(TEventModule);
    public Type ModuleControllerType => typeof(TEventScreenModuleTabController);

    protected IEventScreenController EventScreenController { get; private set; } = null!;
    protected TEventScreenModuleTabController EventScreenModuleTabController { get; private set; } = null!;
    protected TEventModule Module => EventScreenModuleTabController.EventModule;

    public virtual void SetEnabled(
        IEventScreenController screenController,
        IEventScreenModuleTabController tabController
    )
    {
        EventScreenController = screenController;
        EventScreenModuleTabController = (TEventScreenModuleTabController)tabController;
        Node.SetActive(true);
    }

    public virtual void SetDisabled() => Node.SetActive(false);
}
