using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.Levels.Ranks;

namespace Solmira.Driving;

/// <summary>Raises the player's level and the resort's.</summary>
internal static class LevelDriving
{
    extension(GameDriver game)
    {
        public PlayerManager Levels => game.Resolve<PlayerManager>();
        public ResortLevelManager Ranks => game.Resolve<ResortLevelManager>();

        public void GainXp(int amount) => game.Claim(new ExperienceReward(amount));

        public void GainAppeal(int amount) => game.Claim(new AppealReward(amount));

        /// <summary>Without the level that brings it.</summary>
        public void UnlockFeature(string key) => game.Claim(new FeatureUnlockReward { FeatureKey = key });

        /// <summary>Has the save come from an earlier version, so that the next start brings the update's gift.</summary>
        public void PretendOldVersion()
        {
            game.Levels.Populate("""{ "last_played_version": 1 }""");
            game.Levels.IsDirty = true;
        }

        /// <summary>Closes the gift that an earlier version's save opens with. It has been paid by then.</summary>
        public void PutAwayParcel()
        {
            var screens = game.Resolve<ScreenManager>();
            if (screens.GetLastScreen() is not UpdateRewardScreen parcel)
                return;
            parcel.Hide();
            game.Until(() => screens.GetLastScreen() != parcel);
        }

        /// <summary>Gains just what the level lacks. Its screen opens unless another is open.</summary>
        public void GainLevel()
        {
            game.GainXp(game.Levels.XpLeftToLevelUp);
            game.Until(() => !game.Resolve<LevelScreenHold>().IsHeld);
        }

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
