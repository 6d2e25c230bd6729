using Solmira.Common.Tutorial;
using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Lessons.Steps.Residents;

/// <summary>Has a resident turn up on the map, who greets the player once and then goes to work.</summary>
internal sealed class BringActorTutorialStep(int actorId, Int2 cell, string greetingKey) : InstantTutorialStep
{
    [Inject]
    private readonly ActorService m_actorService = null!;

    [Inject]
    private readonly ActorView.Factory m_viewFactory = null!;

    [Inject]
    private readonly Container m_container = null!;

    [Inject(nameof(TilemapEnum.Buildings))]
    private readonly Tilemap m_tilemap = null!;

    public string GreetingKey => greetingKey;

    protected override void Execute()
    {
        if (m_actorService.GetActor(actorId) is not { } actor)
            return;
        var view = m_viewFactory.Create(actor);
        view.Node.Position = m_tilemap.GetCellCenterWorld(cell);
        view.m_characterInteractionHandler.Enabled = false;
        view.Init(isAttractionCharacter: false);
        view.SortAgentUpdate(forceUpdate: true);
        m_container.AddComponent(view.Node, new Greeter(greetingKey));
        m_actorService.RegisterActorView(actor, view);
    }
}

/// <summary>Answers a click with a conversation, after which its figure leaves.</summary>
internal sealed class Greeter(string greetingKey) : Component, IPointerClickHandler
{
    private const float FADE_SECONDS = 0.6f;

    [Inject]
    private readonly DialogService m_dialogService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    private bool m_hasGreeted;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (m_hasGreeted)
            return;
        m_hasGreeted = true;
        m_screenManager.CloseDialog(); // Only a screen that is closed can open.
        m_dialogService.ShowDialog(greetingKey, () => Node.DoFade(0, FADE_SECONDS, onCompleted: Node.Destroy));
    }

    protected override void OnCreate() =>
        Node.AddComponent(new BoxCollider(new Vector2(1.1f, 1.6f)) { Offset = new Vector2(0, 0.8f) });
}
