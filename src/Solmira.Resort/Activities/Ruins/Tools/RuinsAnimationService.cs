using Solmira.Common.Core.Audio;
using Solmira.Resort.Activities.Ruins.Blocks;

namespace Solmira.Resort.Activities.Ruins.Tools;

/// <summary>Plays the tools' clips and the blocks' effects, through a controller that is made with the grid.</summary>
internal sealed class RuinsAnimationService(Container container, AssetService assetService)
{
    private RuinsAnimationController m_controller = null!;

    public void ValidateToolsAnimationController() =>
        m_controller ??= container.Instantiate<RuinsAnimationController>(
            assetService.GetRuinsToolsAnimationControllerPrefab()()
        );

    public void AddEventToAnimationTool(Action eventHandler) => m_controller.AnimationToolEvent += eventHandler;

    public void RemoveEventToAnimationTool(Action eventHandler) => m_controller.AnimationToolEvent -= eventHandler;

    public void AddEventToOnCompleteAnimation(Action eventHandler) =>
        m_controller.AnimationToolOnCompleteEvent += eventHandler;

    public void RemoveEventToOnCompleteAnimation(Action eventHandler) =>
        m_controller.AnimationToolOnCompleteEvent -= eventHandler;

    public void DoToolAnimation(
        RuinsBlock ruinsBlock,
        DamageType damageType,
        AudioEvent toolHitSound,
        float lastVerticalPosAbove,
        float lastVerticalPosBelow
    )
    {
        m_controller.SetVariables(ruinsBlock, toolHitSound, lastVerticalPosAbove, lastVerticalPosBelow);
        m_controller.SetSortingOfToolAnimation();
        m_controller.PlayToolAnimation(damageType);
    }

    public void DoDestroyBlockAnimation(RuinsBlock ruinsBlock) => m_controller.PlayTileExplosiveAnimation(ruinsBlock);

    public void PlayTileAnimation(RuinsBlock ruinsBlock) => m_controller.PlayTileAnimation(ruinsBlock);
}
