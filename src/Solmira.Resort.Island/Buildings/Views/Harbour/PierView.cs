using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Buildings.Views.Harbour;

/// <summary>One pier of the harbour, broken or mended.</summary>
internal sealed class PierView : Component
{
    internal required SpriteRenderer m_brokenRenderer;
    internal required SpriteRenderer m_fixedRenderer;
    internal required Int2 m_cell;

    [Inject]
    private readonly BuildingsTilemapSort m_buildingsTilemapSort = null!;

    public static Node Template(Int2 cell)
    {
        var pier = new PierView
        {
            m_brokenRenderer = new AnimatedSprite { Sprite = Art.Get(BuildingPictures.FOLDER + "pier_broken") },
            m_fixedRenderer = new AnimatedSprite { Sprite = Art.Get(BuildingPictures.FOLDER + "pier") },
            m_cell = cell,
        };
        return new Node("Pier")
            .With(pier)
            .Add(Berths.Part("Broken", pier.m_brokenRenderer), Berths.Part("Fixed", pier.m_fixedRenderer).Hidden());
    }

    public void SetState(bool isFixed)
    {
        m_fixedRenderer.Node.SetActive(isFixed);
        m_brokenRenderer.Node.SetActive(!isFixed);
    }

    public void SetLayerAndOrder(string layer)
    {
        m_brokenRenderer.SortingLayer = m_fixedRenderer.SortingLayer = layer;
        m_brokenRenderer.SortingOrder = m_fixedRenderer.SortingOrder = m_buildingsTilemapSort.GetSortValueAt(m_cell);
    }
}
