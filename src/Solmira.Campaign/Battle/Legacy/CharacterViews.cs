namespace Solmira.Campaign.Battle.Legacy;

/// <summary>The prototype's bars of one character. Nothing calls this yet.</summary>
internal sealed class CharacterUI : Component
{
    internal required CharacterHealthUI m_healthBar;

    public void ToggleHealthBar(bool toggle) => m_healthBar.Node.SetActive(toggle);
}

/// <summary>
/// A health bar that lives among the scene's bars and follows its character from there. Nothing calls this yet.
/// </summary>
internal sealed class CharacterHealthUI : Component
{
    private Node? m_anchor;

    public void Initialize(Node anchor)
    {
        m_anchor = anchor;
        Battle.Instance?.UIBars.Add(Node);
        Node.LocalRotation = 0;
    }

    protected override void OnUpdate()
    {
        if (m_anchor.Exists() && m_anchor.IsActive)
            Node.Position = m_anchor.Position;
    }
}

/// <summary>The prototype's panel with a character's stats. Nothing calls this yet.</summary>
internal sealed class CharacterStatsUI : Component, IPointerEnterHandler, IPointerExitHandler
{
    public required Node SpecialAttackPanel { get; init; }
    public bool MoveToCharacterPosition { get; set; } = true;
    public bool OverPanel { get; private set; }

    public void ShowUI(bool show)
    {
        OverPanel &= show;
        Node.SetActive(show);
    }

    public void KeepInsideScreen(Vector2 newPos)
    {
        var reach = Vector2.Max(Vector2.Zero, (Node.FindInParents<Canvas>()!.Node.Size - Node.Size) / 2);
        Node.LocalPosition = Vector2.Clamp(newPos, -reach, reach);
    }

    public void OnPointerEnter(PointerEvent pointer) => OverPanel = true;

    public void OnPointerExit(PointerEvent pointer) => OverPanel = false;
}

/// <summary>
/// Opens the special attack's description in the stats panel above it, until the pointer leaves.
/// Nothing calls this yet.
/// </summary>
internal sealed class SpecialAttackDescriptionUI : Component, IPointerClickHandler, IPointerExitHandler
{
    private Node? Description => Node.FindInParents<CharacterStatsUI>()?.SpecialAttackPanel;

    public void OnPointerClick(PointerEvent pointer) => Description?.SetActive(true);

    public void OnPointerExit(PointerEvent pointer) => Description?.SetActive(false);
}
