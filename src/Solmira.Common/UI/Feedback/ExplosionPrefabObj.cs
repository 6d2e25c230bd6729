namespace Solmira.Common.UI.Feedback;

/// <summary>One flying icon of a burst.</summary>
internal sealed class ExplosionPrefabObj : Component
{
    internal required AddressableImageView m_addressableImageView;

    public static Node Template()
    {
        var view = new AddressableImageView();
        return new Node("BurstIcon").With(
            new Canvas { OverrideSorting = true, SortingLayer = SortingLayers.FEEDBACK },
            new Image { Mode = ImageMode.Fit },
            view,
            new ExplosionPrefabObj { m_addressableImageView = view }
        );
    }

    public void SetExplosion(ExplosionData explosionData, Vector2 anchoredPosition)
    {
        // The icon is pooled, and would show its last picture until the new one arrives.
        m_addressableImageView.SetSpriteEmpty();
        m_addressableImageView.SetAsset(explosionData.IconPath);
        Node.Size = explosionData.Size;
        Node.AnchoredPosition = anchoredPosition;
    }
}
