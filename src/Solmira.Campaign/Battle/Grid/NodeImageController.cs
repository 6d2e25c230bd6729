using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Grid;

/// <summary>A tint layer of a cell: a stack of colours, of which the last shows and the first is the cell's side.</summary>
internal sealed class NodeImageController : Component
{
    internal required SpriteRenderer m_sprite;
    internal required Color m_allySideColor;
    internal required Color m_enemySideColor;
    internal required Color m_heroTeamColor;
    internal required Color m_heroReserveColor;
    internal required Color m_enemyTeamColor;
    internal required Color m_enemyReserveColor;

    private List<Color> Colors => field ??= [m_allySideColor];

    public void SetColor(Color color)
    {
        Colors.Remove(color);
        Colors.Add(color);
        RefreshColor();
    }

    public void RefreshColor() => m_sprite.Color = Colors[^1];

    public void CleanColor(Color color)
    {
        if (Colors.Remove(color))
            RefreshColor();
    }

    public void SetEnemySideColor()
    {
        Colors[0] = m_enemySideColor;
        RefreshColor();
    }

    public void ClearNodeColors()
    {
        CleanColor(m_heroTeamColor);
        CleanColor(m_enemyTeamColor);
        CleanColor(m_heroReserveColor);
        CleanColor(m_enemyReserveColor);
    }

    public void SetUnitColor(BattleUnit? unit) => SetTeamColor(unit, m_heroTeamColor, m_enemyTeamColor);

    public void SetReservedColor(BattleUnit? unit) => SetTeamColor(unit, m_heroReserveColor, m_enemyReserveColor);

    public void SetVisible(bool isVisible) => m_sprite.Enabled = isVisible;

    public Vector2 GetNodeSize() => m_sprite.Bounds.Size;

    protected override void OnCreate() => RefreshColor();

    private void SetTeamColor(BattleUnit? unit, Color hero, Color enemy)
    {
        if (unit is null)
            ClearNodeColors();
        else
            SetColor(unit.UnitType == BattleUnitType.Ally ? hero : enemy);
    }
}
