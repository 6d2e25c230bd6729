using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Buildings.Views.Harbour;

/// <summary>One pier of the harbour, broken or mended.</summary>
internal sealed class PierView : Component
{
    internal required SpriteRenderer m_brokenRenderer;
    internal required SpriteRenderer m_fixedRenderer;
    internal required BuildingView m_cargoShipView;
    internal required int m_orderOffset;

    /// <param name="orderOffset">From the harbour office in the drawing order.</param>
    public static Node Template(BuildingView cargoShipView, int orderOffset)
    {
        var pier = new PierView
        {
            m_brokenRenderer = new AnimatedSprite { Sprite = Art.Get(BuildingPictures.FOLDER + "pier_broken") },
            m_fixedRenderer = new AnimatedSprite { Sprite = Art.Get(BuildingPictures.FOLDER + "pier") },
            m_cargoShipView = cargoShipView,
            m_orderOffset = orderOffset,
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
        if (m_cargoShipView.Renderers is [var office, ..])
            m_brokenRenderer.SortingOrder = m_fixedRenderer.SortingOrder = office.SortingOrder + m_orderOffset;
        else
            Log.Error($"This CargoShipView: {m_cargoShipView.Node.Name} should have renderes");
    }
}
