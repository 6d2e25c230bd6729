namespace Solmira.Common.Core.Assets;

/// <summary>Shows an asset when it has arrived. It owns one load at a time, so only the latest request is ever shown.</summary>
public abstract class AddressableViewBase : Component
{
    private AssetHandle? m_operationHandle;

    /// <summary>Null while nothing has arrived, or if the address names nothing.</summary>
    protected object? Asset => m_operationHandle?.Result;

    public void SetAsset(string address)
    {
        m_operationHandle?.Release();
        m_operationHandle = AssetCatalogue.Current.LoadAsync(address);
        if (m_operationHandle.IsDone)
        {
            AssetReceived();
            return;
        }
        SetAssetPlaceholder();
        m_operationHandle.Completed += AssetReceived;
    }

    protected abstract void AssetReceived();

    protected virtual void SetAssetPlaceholder() { }

    protected override void OnCreate()
    {
        if (Asset is null)
            SetAssetPlaceholder();
    }

    protected override void OnDestroy() => m_operationHandle?.Release();
}

/// <summary>Fills the image on its node from an address.</summary>
public sealed class AddressableImageView : AddressableViewBase
{
    public Sprite? PlaceholderSprite { get; init; }

    private Image Image => field ??= Node.Get<Image>();

    public void SetSpriteEmpty() => Image.Sprite = null;

    protected override void AssetReceived() => Image.Sprite = (Sprite?)Asset ?? Image.Sprite;

    protected override void SetAssetPlaceholder() => Image.Sprite = PlaceholderSprite ?? Image.Sprite;
}

/// <summary>Gives the skeleton on its node a rig from an address.</summary>
public sealed class AddressableSpineView : AddressableViewBase
{
    private string m_skin = "";

    public Skeleton Skeleton => field ??= Node.Get<Skeleton>();

    /// <summary>Before there is a rig, the skin is remembered for every rig that arrives.</summary>
    public void SetSpineSkeletonDataSkin(string skinName)
    {
        if (Skeleton.Rig is not { } rig)
            m_skin = skinName;
        else if (rig.HasSkin(skinName))
            Skeleton.Skin = skinName;
        else
            Log.Warning("No skin on this data");
    }

    public void SetSpineSkeletonDataEmpty() => Skeleton.Rig = null;

    protected override void AssetReceived()
    {
        Skeleton.Rig = (Rig?)Asset;
        if (m_skin != "")
            SetSpineSkeletonDataSkin(m_skin);
    }
}
