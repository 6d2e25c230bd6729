using Solmira.Common.Core.Audio;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.World.Cameras;
using Solmira.Resort.World.Effects;

namespace Solmira.Resort.Buildings.Views.Construction;

/// <summary>Celebrates the few buildings that a player has saved up for, as each of them opens.</summary>
internal sealed class GrandOpening(
    IShopItemManager shopItems,
    CameraManager cameras,
    LevelScreenHold levelScreenHold,
    Grid grid,
    AudioManager audio
)
{
    private const int LEAST_APPEAL = 200;
    private const int ROCKETS = 8;

    /// <summary>Until the last rocket has burst.</summary>
    private const float SECONDS = 3.5f;

    private static readonly AudioEvent s_fanfare = new("play_feedbacks_act");

    public void Celebrate(BuildingView view)
    {
        if (
            shopItems.GetShopItemByBuildingId(view.Building!.Model.Id)?.AppealReward
            is not { Quantity: >= LEAST_APPEAL }
        )
            return;
        var center = view.CenterBuildingView();
        cameras.MoveAndZoom(center, CameraZoom.Medium);
        var fireworks = new Node("Fireworks").With(new Fireworks(view.Picture!.Bounds.Size * 2, ROCKETS));
        grid.Node.Add(fireworks);
        fireworks.Position = center;
        audio.PostEvent(s_fanfare);
        levelScreenHold.HoldFor(SECONDS);
    }
}
