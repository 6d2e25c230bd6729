using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.Events.Screens;

internal interface IEventScreenController : IScreenController
{
    IEvent Event { get; }
}

internal sealed record EventScreenController(IEvent Event) : IEventScreenController;
