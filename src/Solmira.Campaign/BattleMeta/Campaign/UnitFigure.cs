using Solmira.Campaign.Battle.Units;
using Solmira.Common.Core.Animation;

namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>A hero or an enemy idling on a screen, with its feet on the node.</summary>
internal sealed class UnitFigure : Component
{
    public required Skeleton Skeleton { get; init; }

    /// <param name="zoom">1 is the size that it has on the board.</param>
    public static Node Template(out UnitFigure figure, float zoom)
    {
        var skeleton = new Skeleton
        {
            DefaultClip = UnitClips.IDLE,
            PixelsPerUnit = 1 / zoom,
            Unscaled = true,
        };
        return new Node("Figure")
            .With(figure = new UnitFigure { Skeleton = skeleton })
            .Add(
                Kit.Picture("board/shadow").Sized(104 * zoom, 34 * zoom).Pinned(Anchor.Center),
                new Node("Rig").With(skeleton)
            );
    }

    /// <summary>A large figure on a pedestal, in turning light.</summary>
    public static Node OnPedestal(out UnitFigure figure, out Image shine) =>
        Kit.Stack(
                Kit.Stack(CampaignKit.Shine(out shine, 1000)).Pinned(Anchor.Center, 0, 50),
                Kit.Picture("backdrops/pedestal").Anchored(Anchor.Bottom),
                Template(out figure, 2.7f).Pinned(Anchor.Bottom, 0, 146)
            )
            .Named("Pedestal")
            .Sized(600, 660);

    /// <summary>Null shows nobody.</summary>
    public void Show(BattleUnitData? unit)
    {
        var rig = unit is null ? null : CharacterAssets.FindRig(unit.PrefabKey);
        if (Skeleton.Rig != rig)
            Skeleton.Rig = rig;
        Node.SetActive(rig is not null);
    }

    /// <summary>Plays a clip in place of idling.</summary>
    public void Loop(string clip)
    {
        if (Skeleton.Rig is not null)
            Skeleton.Play(clip, loop: true);
    }

    /// <summary>Plays a clip once, and idles again.</summary>
    public void Perform(string clip)
    {
        if (Skeleton.Rig is null)
            return;
        Skeleton.Play(clip);
        Skeleton.Enqueue(UnitClips.IDLE, loop: true);
    }
}
