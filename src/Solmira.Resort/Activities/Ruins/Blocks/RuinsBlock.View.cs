/*
 * Draws a block from its saved state and its light. Template stacks the pictures by sorting order
 * and wires them into the component; SortByLine then lifts the whole stack according to the
 * block's line. UpdateView derives pictures, shadow, grass and collider afresh, so it has to
 * follow a change of health, light or binding. Selection, glint and flinch are driven separately,
 * because they do not follow from the saved state alone.
 */
using Solmira.Common.Core.Audio;

namespace Solmira.Resort.Activities.Ruins.Blocks;

internal sealed partial class RuinsBlock
{
    /// <summary>
    /// Leaves room for one block's layers, which run from -1 for the hollow to 8 for the debug
    /// label, before the next line's begin at 9.
    /// </summary>
    private const int BLOCK_SORTING_OFFSET = 10;
    private const float SHADOW_ALPHA = 0.5f;
    private const float GLIMMER_SPEED = 2.2f;

    internal required Node m_body;
    internal required SpriteRenderer m_hollowSprite;
    internal required SpriteRenderer m_blockSprite;
    internal required SpriteRenderer m_rewardSprite;
    internal required SpriteRenderer m_grassCorner;
    internal required SpriteRenderer m_grassPlants;
    internal required SpriteRenderer m_shadowOverlay;
    internal required SpriteRenderer m_selectionOverlay;
    internal required SpriteRenderer m_glint;
    internal required Collider m_collider;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly RuinsMovementSettings m_movementSettings = null!;

    [Inject]
    private readonly RuinsVisualSettings m_visualSettings = null!;

    /// <summary>
    /// The fade that lifts the shadow. SetBlock completes it at once, so a newly bound block that
    /// is lit does not fade in.
    /// </summary>
    private Tween? m_shadowFade;

    public int SortingOrder => m_blockSprite.SortingOrder;
    public bool IsSelected => m_selectionOverlay.Enabled;

    public static Node Template()
    {
        var collider = new BoxCollider(new Vector2(WIDTH, HEIGHT));
        var body = new Node("Body").Add(
            RuinsKit.Picture(null, 0, out var picture),
            RuinsKit.Picture(null, 1, out var find),
            RuinsKit.Picture("grass-corner", 1, out var corner),
            RuinsKit.Picture("grass-plants", 2, out var plants)
        );
        var tree = new Node("Block").Add(
            RuinsKit.Picture(null, -1, out var hollow),
            body,
            RuinsKit.Picture("shadow", 3, out var shadow),
            RuinsKit.Picture("highlight", 4, out var selection),
            RuinsKit.Picture("glint", 5, out var glint).Placed(new(0.3f, 0.28f)),
            RuinsDroppedReward.Template(out var dropped)
        );
        var block = new RuinsBlock
        {
            RuinsDroppedReward = dropped,
            m_body = body,
            m_hollowSprite = hollow,
            m_blockSprite = picture,
            m_rewardSprite = find,
            m_grassCorner = corner,
            m_grassPlants = plants,
            m_shadowOverlay = shadow,
            m_selectionOverlay = selection,
            m_glint = glint,
            m_collider = collider,
        };
        return tree.With(collider, block, new RuinsDebugBlock(block));
    }

    public void SetSelected(bool isSelected) => m_selectionOverlay.Enabled = isSelected;

    /// <summary>Something in it that the dig has not reached yet catches the torchlight now and then.</summary>
    public void Glimmer(bool isLit)
    {
        // The glint marks a find that still stands in the dark; once the block is interactable,
        // UpdateView shows the reward's own picture instead.
        m_glint.Enabled = isLit && BlockData.HasReward && !IsEmpty && !IsInteractable;
        if (!m_glint.Enabled)
            return;
        var wave = MathF.Sin(
            (float)(Time.Now * GLIMMER_SPEED % MathF.Tau) + 2.4f * LineIndex + BlockPersistence.Variation
        );
        // The negative half of the wave is cut to zero, so the glint vanishes for half of each
        // cycle.
        m_glint.Node.LocalScale = new(MathF.Max(0, wave));
    }

    public void UpdateView()
    {
        m_body.SetActive(!IsEmpty);
        m_hollowSprite.Sprite = IsEmpty ? m_assetService.GetRuinsBlockAsset(IsEntrance ? "entrance" : "empty") : null;
        // Has to be set before UpdateShadow, because SetMask copies this sprite for an outlined
        // shadow.
        m_blockSprite.Sprite = IsEmpty
            ? null
            : m_assetService.GetBlockSprite(BlockData, BlockPersistence, IsInteractable);
        m_rewardSprite.Sprite =
            BlockData.HasReward && IsInteractable ? m_assetService.GetRuinsRewardBlockAsset(BlockData.Resource) : null;
        UpdateShadow();
        UpdateGrass();
        // Blocks that the light has not reached take no pointer input.
        m_collider.Enabled = IsInteractable;
    }

    public void ActivateShadow()
    {
        // A fade left running would overwrite the alpha that is set next.
        m_shadowFade?.Kill();
        (m_shadowFade, m_shadowOverlay.Alpha) = (null, SHADOW_ALPHA);
    }

    private void SortByLine()
    {
        foreach (var sprite in Node.FindAll<SpriteRenderer>(includeInactive: true))
            sprite.SortingOrder += BLOCK_SORTING_OFFSET * (LineIndex + 1);
    }

    private void UpdateShadow()
    {
        // The shadow lifts from a lit block and from one whose health has been used up. A cell
        // with a MaxHealth of 0 was open from the start, so it stays dark until the light reaches
        // it.
        if (IsInteractable || (BlockData.MaxHealth > 0 && Health < 1))
        {
            m_shadowFade?.Kill();
            m_shadowFade = m_shadowOverlay
                .TweenAlpha(0, m_movementSettings.ShadowFadeDurantion)
                .Ease(m_movementSettings.ShadowFadeEase);
            return;
        }
        SetMask(HasInteractableNeighbor());
        ActivateShadow();
    }

    /// <summary>At the edge of the light the shadow keeps to the block's outline: it is a dark copy of its picture.</summary>
    private void SetMask(bool active)
    {
        var isOutlined = active && !IsEmpty;
        m_shadowOverlay.Sprite = isOutlined ? m_blockSprite.Sprite : m_assetService.GetRuinsBlockAsset("shadow");
        // Passes the present alpha on, since SetInteractable also calls this on neighbors whose
        // shadow may be fading.
        m_shadowOverlay.Color = Color.Hex(isOutlined ? 0x4A38D8u : 0x2A0F4Au, m_shadowOverlay.Alpha);
        var (height, y) = IsEmpty
            ? (m_visualSettings.BlockShadowOverlayEmptySize, m_visualSettings.BlockShadowOverlayEmptyPosition)
            : (m_visualSettings.BlockShadowOverlayDefaultSize, m_visualSettings.BlockShadowOverlayDefaultPosition);
        (m_shadowOverlay.Node.LocalScale, m_shadowOverlay.Node.LocalPosition) = (
            new Vector2(1, height),
            new Vector2(0, y)
        );
    }

    /// <summary>
    /// Variation picks the look of rock. The corner flips vertically below 7, both ways from 7 to
    /// 12, horizontally from 13 to 18 and not at all from 19 to 25; from 26 it is hidden. The
    /// plants stop after 20, so 22 shows a corner alone.
    /// </summary>
    private void UpdateGrass()
    {
        var (isRock, variation) = (BlockData.Type == RuinsBlockType.ROCK, BlockPersistence.Variation);
        m_grassCorner.Enabled = isRock && variation < 26;
        (m_grassCorner.FlipX, m_grassCorner.FlipY) = (variation is >= 7 and <= 18, variation < 13);
        m_grassPlants.Enabled = isRock && variation <= 20;
        m_grassPlants.FlipX = variation < 10;
    }

    private void Flinch()
    {
        // Completing the last punch brings the body back to its resting scale, so quick hits do
        // not add up to a lasting distortion.
        m_body.KillTweens(complete: true);
        m_body.PunchScale(new Vector2(0.12f, -0.2f), 0.3f, 6);
        // TakeHit applies the damage first, so IsEmpty here means that this hit broke the block.
        m_gridService.RuinsGridView!.Jolt(
            IsToolBlock ? 0.25f
            : IsEmpty ? 0.1f
            : 0.05f
        );
        m_audioManager.PostEvent(IsToolBlock ? "play_ruins_explosive_block" : "play_ruins_block_hit", Node);
    }
}
