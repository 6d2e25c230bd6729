using Solmira.Common.UI.Feedback;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Help;

namespace Solmira.Resort.Production.Workshops;

// The hall is the mill's or the college's, by the kind of the producer.
internal sealed partial class WorkshopScreen
{
    internal required Image m_leftSideWorkshop;
    internal required Image m_rightSideWorkshop;
    internal required Image m_backgroundWorkshop;
    internal required Image m_titleImage;
    internal required Node m_sails;
    internal required HostFigure m_miller;
    internal required HostFigure m_professor;
    internal required HelperButton m_helperButton;

    private IGameFactoryData? m_lastGameFactoryData;
    private bool m_isUniversity;

    private HostFigure Host => m_isUniversity ? m_professor : m_miller;

    private void SetScreenView()
    {
        var data = Controller.GetGameFactory().GameFactoryData;
        if (m_lastGameFactoryData is null || m_lastGameFactoryData.GetType() != data?.GetType())
            SetScreenType(data);
        m_lastGameFactoryData = data;
    }

    private void SetScreenType(IGameFactoryData? data)
    {
        m_isUniversity = data is FennickUniversityData;
        if (m_isUniversity)
            SetFennickUniversitySprites();
        else
            SetDefaultWorkshopSprites();
        SetWorkshopItemsTextActiveState(!m_isUniversity);
        m_sails.SetActive(!m_isUniversity);
        m_miller.Node.SetActive(!m_isUniversity);
        m_professor.Node.SetActive(m_isUniversity);
    }

    private void SetFennickUniversitySprites()
    {
        SetScreenSprites(BuildingModelKey, useCornerImage: true, FontStyleType.FennickUniversity);
        m_helperButton.SetHelperScreenType(HelperScreenType.fennick_university);
    }

    private void SetDefaultWorkshopSprites()
    {
        SetScreenSprites(WORKSHOP_BASE_TYPE_KEY, useCornerImage: false, FontStyleType.Workshop);
        m_helperButton.SetHelperScreenType(HelperScreenType.workshop);
    }

    /// <param name="useCornerImage">The right side is the left one, mirrored.</param>
    private void SetScreenSprites(string key, bool useCornerImage, FontStyleType fontStyle)
    {
        var left = m_leftSideWorkshop.Sprite = m_assetService.GetWorkshopLeftSide(key);
        m_rightSideWorkshop.Sprite = useCornerImage ? left : m_assetService.GetWorkshopRightSide(key);
        m_rightSideWorkshop.Node.LocalScale = new Vector2(useCornerImage ? -1 : 1, 1);
        m_backgroundWorkshop.Sprite = m_assetService.GetWorkshopBackground(key);
        m_titleImage.Sprite = m_assetService.GetWorkshopTitle(key);
        m_assetService.ChangeFontByPreset(m_workshopName, fontStyle);
    }

    private void SetWorkshopItemsTextActiveState(bool state)
    {
        foreach (var card in m_workshopJobs)
            card.QuantityText.Node.SetActive(state);
    }
}
