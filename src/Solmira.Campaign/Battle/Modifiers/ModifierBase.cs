using Solmira.Campaign.Battle.Grid;

namespace Solmira.Campaign.Battle.Modifiers;

/// <summary>A modifier as a component of its cell. It works from the moment it is added; its picture follows.</summary>
internal abstract class ModifierBase(string visualName) : Component, INodeModifier
{
    private AssetHandle? m_visualHandle;

    /// <summary>The card that explains this kind at the first encounter; empty if it has none.</summary>
    public virtual string InterstitialKey => "";

    /// <summary>Names the texts and the picture that a click on it shows.</summary>
    public virtual string DescriptionKey => InterstitialKey;

    /// <summary>Null until it has loaded.</summary>
    public ModifierView? View { get; private set; }

    protected BattleGridNode Cell => field ??= Node.Get<BattleGridNode>();

    public virtual void ClearModifier()
    {
        m_visualHandle?.Release();
        View?.Dismiss();
        DestroyComponent();
    }

    protected override void OnStart()
    {
        m_visualHandle = AssetCatalogue.Current.LoadAsync(ModifierView.AddressOf(visualName));
        if (m_visualHandle.IsDone)
            ShowVisual();
        else
            m_visualHandle.Completed += ShowVisual;
    }

    protected override void OnDestroy() => m_visualHandle?.Release();

    private void ShowVisual()
    {
        if (m_visualHandle?.Result is not Func<Node> template)
            return;
        View = Cell.ModifierGroup.Spawn<ModifierView>(template());
        View.SetOrder(Cell.NodeSortOrder);
    }
}
