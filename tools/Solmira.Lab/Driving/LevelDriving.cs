using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Levels.Ranks;

namespace Solmira.Lab.Driving;

/// <summary>Raises the player's level and the resort's.</summary>
internal static class LevelDriving
{
    extension(GameDriver game)
    {
        public PlayerManager Levels => game.Resolve<PlayerManager>();
        public ResortLevelManager Ranks => game.Resolve<ResortLevelManager>();

        public void GainXp(int amount) => game.Claim(new ExperienceReward(amount));

        public void GainAppeal(int amount) => game.Claim(new AppealReward(amount));

        /// <summary>Gains just what the level lacks. Its screen opens unless another is open.</summary>
        /// <summary>Without the level that brings it.</summary>
        public void UnlockFeature(string key) => game.Claim(new FeatureUnlockReward { FeatureKey = key });

        public void GainLevel() => game.GainXp(game.Levels.XpLeftToLevelUp);

        public void OpenMilestone()
        {
            game.Tap("LevelBar");
            game.Wait(1);
        }

        public void OpenRanks()
        {
            game.Tap("AppealBar");
            game.Wait(1);
        }

        public void Claim(Reward reward) => game.Resolve<IRewardService>().Claim(reward, null);
    }
}
