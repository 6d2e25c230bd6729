using Solmira.Common.Modes;

namespace Solmira.Campaign.Battle.Progress;

/// <summary>What the player has won in the battle mode, its coin counter, and the claimers that add to it.</summary>
internal sealed class AutoChessInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<StagePersistence>();
        container.Bind<CharacterPersistence>();
        container.Bind<PlayerSkillPersistence>();
        container.Bind<InventoryPersistence>();
        container.Bind<AutoChessPersistence>();
        container.BindComponent<CurrencyHUD>();

        container.BindClaimer<CharacterReward, CharacterRewardClaimer>();
        container.BindClaimer<PlayerSkillReward, PlayerSkillRewardClaimer>();
        container.Bind<CharacterRewardCollectionClaimer.Factory>();
        container.Bind<PlayerSkillRewardCollectionClaimer.Factory>();
    }
}
