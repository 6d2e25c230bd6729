namespace QuenbyAssetPlayground;

/// <summary>The figure under test.</summary>
internal sealed class Character : Component
{
    private Skeleton m_skeletonAnimation = null!;

    public Skeleton SkeletonAnim => m_skeletonAnimation;

    /// <param name="id">From 2 on it is part of the skin's name, as in "Hero_2".</param>
    public void ChangeSkin(string skin, int id) => m_skeletonAnimation.Skin = id <= 1 ? skin : $"{skin}_{id}";

    protected override void OnCreate() => m_skeletonAnimation = Node.Get<Skeleton>();
}
