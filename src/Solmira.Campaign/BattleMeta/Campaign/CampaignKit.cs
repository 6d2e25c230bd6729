using Solmira.Campaign.Battle.Grid;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Raycasting;

namespace Solmira.Campaign.BattleMeta.Campaign;

/// <summary>The pieces that the screens between two fights share.</summary>
internal static class CampaignKit
{
    public const float TOP = 22;

    /// <summary>Of the marks that say how rare a hero or spell is.</summary>
    public const string RARITY_ICON = "rarity";

    /// <summary>The back and home buttons in the top left corner.</summary>
    public static Node WayOut(out Button back, out Button home) =>
        Kit.Row(
                Kit.IconButton(ButtonStyle.Secondary, "arrow-left", out back).Named("Back"),
                Kit.IconButton(ButtonStyle.Secondary, "home", out home).Named("Home")
            )
            .Gap(12)
            .Anchored(Anchor.TopLeft, Theme.MARGIN, TOP);

    /// <summary>A narrow dialog for the side of the screen, with its title first.</summary>
    public static Node SidePanel(params ReadOnlySpan<Node> children)
    {
        var panel = Kit.Dialog(children).Gap(10).Padded(new Edges(12, 0, 12, 52)).AtLeast(480).Wide(480);
        children[0].AtLeast(440);
        foreach (var child in children[1..])
            child.Wide(384).AlignedSelf(Align.Center);
        return panel;
    }

    /// <summary>The arrow on the top right corner of its parent that says that a hero can be levelled up.</summary>
    public static Node UpgradeMark() =>
        Kit.Sign(Kit.Icon("arrow-up", 38).Tinted(Theme.Primary.Base))
            .Named("UpgradeMark")
            .Pinned(Anchor.TopRight, -12, -12)
            .Drifting(0, 8, 0.5f)
            .With(new CanvasGroup(), new HiddenWhileLocked())
            .Hidden();

    /// <summary>Slowly turning rays of light, centred on their parent.</summary>
    public static Node Shine(out Image image, float size) =>
        Kit.Icon("kit/shine", out image, size).Pinned(Anchor.Center).Spinning(24);

    /// <summary>Still rays from behind a figure. They fill the window from up to 540 beside and 100 above its middle.</summary>
    public static Node Rays(out Image image, float x = 0, float y = 0)
    {
        var rays = Kit.Backdrop("backdrops/rays").Out(out image).Fill(Edges.Symmetric(-540, -100));
        rays.AnchoredPosition = new Vector2(x, y);
        return rays;
    }

    /// <summary>Stars that rise and fade over an area.</summary>
    public static Node Sparkles(out ParticleEmitter emitter, float width, float height) =>
        new Node("Sparkles")
            .With(
                emitter = new ParticleEmitter
                {
                    Sprites = [Art.Get("icons/star")],
                    Rate = 7,
                    Loop = true,
                    UnscaledTime = true,
                    Area = new Vector2(width, height),
                    Lifetime = (1.2f, 2.2f),
                    Speed = (20, 70),
                    Direction = (70, 110),
                    Size = (18, 44),
                    Spin = (-90, 90),
                    EndScale = 0.2f,
                    FadeOut = 0.15f,
                }
            )
            .Pinned(Anchor.Center);

    /// <summary>A burst of stars, for code to play.</summary>
    public static Node Fanfare(out ParticleEmitter emitter) =>
        new Node("Fanfare")
            .With(
                emitter = new ParticleEmitter
                {
                    Sprites = [Art.Get("icons/star")],
                    Burst = 36,
                    Duration = 0.1f,
                    PlayOnEnable = false,
                    UnscaledTime = true,
                    Lifetime = (0.8f, 1.5f),
                    Speed = (500, 1300),
                    Size = (30, 70),
                    Spin = (-300, 300),
                    Drag = 2.2f,
                    Gravity = 500,
                    EndScale = 0.4f,
                }
            )
            .Pinned(Anchor.Center);

    public static Grade GradeOf(int rarity) => (Grade)Math.Clamp(rarity, (int)Grade.Common, (int)Grade.Legendary);

    /// <summary>Such as "Stage 1 - Driftwood Cove".</summary>
    public static string StageTitle(this I18N i18N, string stageKey) =>
        $"{i18N.Get($"{stageKey}.name")} - {i18N.Get($"{stageKey}.title")}";

    /// <summary>Each kind of enemy once, in the order of appearance.</summary>
    public static List<EnemyBattleUnitData> EnemiesOf(this BattleUnitManager unitManager, BattleStage stage) =>
        [
            .. stage
                .StageData.BattleCellDatas.Where(cell => cell.Type == BattleNodeType.BattleEnemy)
                .Select(cell => unitManager.GetEnemyUnitDataByKey(cell.Key))
                .OfType<EnemyBattleUnitData>()
                .DistinctBy(enemy => enemy.PrefabKey),
        ];
}
