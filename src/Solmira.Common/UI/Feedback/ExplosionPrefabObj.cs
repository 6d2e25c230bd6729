namespace Solmira.Common.UI.Feedback;

/// <summary>One flying icon of a burst.</summary>
internal sealed class ExplosionPrefabObj : Component
{
    internal required AddressableImageView m_addressableImageView;
    internal required Canvas m_canvas;

    public static Node Template()
    {
        var view = new AddressableImageView();
        var canvas = new Canvas { OverrideSorting = true, SortingOrder = 1 }; // Over the counter that it flies to.
        return new Node("BurstIcon").With(
            canvas,
            new Image { Mode = ImageMode.Fit },
            view,
            new ExplosionPrefabObj { m_addressableImageView = view, m_canvas = canvas }
        );
    }

    public void SetExplosion(
        ExplosionData explosionData,
        Vector2 anchoredPosition,
        string layer = SortingLayers.FEEDBACK
    )
    {
        m_canvas.SortingLayer = layer;

        // The icon is pooled, and would show its last picture until the new one arrives.
        m_addressableImageView.SetSpriteEmpty();
        m_addressableImageView.SetAsset(explosionData.IconPath);
        Node.Size = explosionData.Size;
        Node.AnchoredPosition = anchoredPosition;
    }

    /// <summary>It flies on unseen, for whoever waits for its landing.</summary>
    public void Vanish() => m_addressableImageView.SetSpriteEmpty();
}
