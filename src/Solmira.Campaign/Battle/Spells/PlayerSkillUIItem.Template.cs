namespace Solmira.Campaign.Battle.Spells;

internal sealed partial class PlayerSkillUIItem
{
    private const float SIZE = 116;

    public static Node Template(string skillKey)
    {
        var style = StyleOf(skillKey);
        var canvas = new Canvas { SortingLayer = SortingLayers.HUD };
        var draggable = new PlayerSkillUIDraggable { Canvas = canvas };
        var breath = Grow(1.06f, 0.55f, Ease.InOutSine);
        (breath.Data.Base.Loop, breath.Data.Base.LoopType) = (true, LoopType.BackAndForth);
        var rippleGrowth = Grow(1.45f, 0.7f, Ease.OutCubic);
        var rippleFade = new EasyTweenFadeComponent
        {
            Data = new() { StartAlpha = 1, Base = Timing(0.7f, Ease.InQuad) },
        };

        return Kit.Stack(
                Kit.Picture("kit/disc").Tinted(Color.White).Named("Selected").Fill(-9).Hidden().Out(out var selected),
                LoadingFace(style, out var staticIcon, out var overlay, out var seconds),
                Kit.Stack(
                        Kit.Stack(
                                Kit.Picture("kit/halo")
                                    .Tinted(Theme.Reward.Light)
                                    .Fill()
                                    .With(rippleGrowth, rippleFade),
                                Kit.Skill(style, out var icon, SIZE)
                            )
                            .Named("Ready face")
                            .Hidden()
                            .Out(out var readyFace)
                    )
                    .Named("Handle")
                    .Fill()
                    .With(new PointerArea(), canvas, draggable)
            )
            .Named($"Spell {skillKey}")
            .Sized(SIZE)
            .With(
                breath,
                new PlayerSkillUIItem
                {
                    m_readyFace = readyFace,
                    m_spellIcon = icon,
                    m_staticSpellIcon = staticIcon,
                    m_loadingOverlay = overlay,
                    m_secondsLeft = seconds,
                    m_selectedBorder = selected,
                    m_scaleAnimationComponent = breath,
                    m_skillReadyTweenAnimations = [rippleGrowth, rippleFade],
                    m_draggableSkill = draggable,
                }
            );
    }

    // The spell's colour comes back into a dark dial, clockwise, behind its dimmed picture.
    private static Node LoadingFace(ButtonStyle style, out Image icon, out Image overlay, out Label seconds) =>
        Kit.Stack(
            Kit.Picture(out var frame)
                .Sized(SIZE)
                .Set<Image>(_ => (frame.Sprite, frame.OwnLook.Grey) = (Theme.Piece("skill", style), 1)),
            Kit.Picture("kit/disc").Tinted(Theme.Night.Shade).Sized(SIZE * 0.71f).Pinned(Anchor.Center, 0, 2),
            Kit.Picture("kit/disc", out overlay)
                .Tinted(SwatchOf(style).Base)
                .Set<Image>(dial => dial.FillMethod = FillMethod.Clockwise)
                .Sized(SIZE * 0.71f)
                .Pinned(Anchor.Center, 0, 2),
            Kit.Icon(out icon, SIZE * 0.6f).Tinted(Color.White.WithAlpha(0.65f)),
            // On the rim, where it leaves the picture whole.
            Kit.Number(out seconds).Pinned(Anchor.Bottom, 0, 15)
        );

    private static ButtonStyle StyleOf(string skillKey) =>
        skillKey switch
        {
            "heal" => ButtonStyle.Primary,
            "bolt" or "frost" => ButtonStyle.Magic,
            "shield" => ButtonStyle.Danger,
            _ => ButtonStyle.Secondary,
        };

    private static Swatch SwatchOf(ButtonStyle style) =>
        style switch
        {
            ButtonStyle.Primary => Theme.Primary,
            ButtonStyle.Magic => Theme.Magic,
            ButtonStyle.Danger => Theme.Danger,
            _ => Theme.Secondary,
        };

    private static EasyTweenScaleComponent Grow(float scale, float seconds, Ease ease) =>
        new()
        {
            IsPlayOnAwake = false,
            Data = new()
            {
                StartScale = Vector2.One,
                EndScale = new Vector2(scale),
                Base = Timing(seconds, ease),
            },
        };

    private static EasyTweenBaseData Timing(float seconds, Ease ease) =>
        new()
        {
            Duration = seconds,
            Ease = ease,
            SetStartValue = true,
            UnscaledTime = true,
        };
}
