using Solmira.Common.UI.Feedback;

namespace Solmira.Resort.UI.Cells;

/// <summary>Anything that shows a picture with a text.</summary>
internal interface IDisplayable
{
    Image Icon { get; }
    Label HorizontalText { get; }
}

/// <summary>What the cells of items, rewards and requirements share. A cell shows what it was last filled with.</summary>
internal abstract class Cell : Component, IDisplayable
{
    [Inject]
    protected readonly AssetService m_assetService = null!;

    [Inject]
    protected readonly I18N m_i18N = null!;

    [Inject]
    protected readonly CellSubjects m_subjects = null!;

    [Inject]
    protected readonly EventOutline m_eventOutline = null!;

    public required CellFace Face { get; init; }
    public Image Icon => Face.Icon;
    public Label HorizontalText => Face.Text;

    protected void ShowIcon(IItem item) => Face.Show(m_assetService.GetItemSprite(item), (Grade)item.ItemRarity);

    protected void Write(string text, FontStyleType style)
    {
        Face.Write(text);
        SetStyle(style);
    }

    protected void SetStyle(FontStyleType style) => m_assetService.ChangeFontByPreset(HorizontalText, style);
}
