using Solmira.Resort.Buildings.Storages;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.World.Pointing;

namespace Solmira.Resort.Buildings.Looks;

/// <summary>Opens the storage screen with no storage to enlarge, and turns to the relics. A visitor is not let in.</summary>
internal sealed class RelicStorageView : Component, IPointerClickReceiver
{
    public const string MODEL_KEY = "relic_storage";

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    public void OnPointerClick(PointerEvent eventData)
    {
        if (m_friendMode.IsFriendMode)
            return;
        var barn = m_screenManager.GetScreen<StorageScreen>();
        barn.Show(new StorageScreenController(), onAfterShow: () => barn.SetActiveTab(StorageItemCategory.Special));
    }
}

/// <summary>Marks a part of a factory whose clicks go no further. Nothing calls this yet.</summary>
internal sealed class FactoryView(int factoryId) : Component, IPointerClickReceiver
{
    public int FactoryId => factoryId;

    public void OnPointerClick(PointerEvent eventData) { }
}

/// <summary>
/// Hides other nodes with its own, and brings back those of them that were shown. Nothing calls this yet.
/// </summary>
internal sealed class CopyRuntimeVisibilityToLinkedObjects(params Node[] linkedObjects) : Component
{
    private Node[] m_shown = [];

    protected override void OnCreate() => RememberShown();

    protected override void OnEnable() => Array.ForEach(m_shown, static linked => linked.SetActive(true));

    protected override void OnDisable()
    {
        RememberShown();
        Array.ForEach(m_shown, static linked => linked.SetActive(false));
    }

    private void RememberShown() => m_shown = Array.FindAll(linkedObjects, static linked => linked.IsActiveSelf);
}

/// <summary>Marks a part of a look that fades with its building. Nothing calls this yet.</summary>
internal sealed class BuildingFadeComponent : Component;

/// <summary>
/// Tells equal houses apart. A picture whose root has <c>data-colors="coral lagoon"</c> is also drawn as KEY-coral and
/// KEY-lagoon, and each building keeps the one that its id gives it.
/// </summary>
internal sealed class HouseColor : Component
{
    public const string COLORS = "colors";

    protected override void OnCreate()
    {
        if (Node.FindInParents<BuildingView>() is not { } house)
            return;
        var picture = Node.Get<AnimatedSprite>();
        string[] colors = ["", .. picture.Sprite!.Data[COLORS].Split(' ').Select(color => $"-{color}")];
        var drawn = house.TileInstanceId.ToByteArray().Sum(part => part) % colors.Length;
        if (drawn > 0)
            picture.Sprite = Art.Get(picture.Sprite.Name + colors[drawn]);
    }
}
