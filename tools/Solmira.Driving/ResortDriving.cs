using Solmira.Resort.Economy.Storages;

namespace Solmira.Driving;

/// <summary>Plays the resort.</summary>
internal static class ResortDriving
{
    extension(GameDriver game)
    {
        /// <summary>The game of a player who has had the lessons, played to a new resort.</summary>
        public static GameDriver InResort(LaunchOptions? options = null)
        {
            var started = GameDriver.Loaded(options);
            try
            {
                started.EnterResort();
                return started;
            }
            catch
            {
                started.Dispose();
                throw;
            }
        }

        /// <summary>Whether the resort has loaded, so that its services can be asked for.</summary>
        public bool IsInResort => game.HasLoadedResort && game.IsLoaded;

        /// <summary>Whether the resort is there, be it under the loading screen.</summary>
        public bool HasLoadedResort => game.Runtime.Scenes.Active.Name == SceneNames.CITY && game.HasSceneLoaded;

        public StorageManager Storage => game.Resolve<StorageManager>();
        public int ResortCoins => game.Storage.GetItemAmount((int)ItemID.Soft_Currency);
        public int Gems => game.Storage.GetItemAmount((int)ItemID.Hard_Currency);

        /// <summary>From the campaign map.</summary>
        public void EnterResort()
        {
            game.Tap("Resort");
            game.Until(() => game.IsInResort);
            game.PutAwayParcel();
            if (!game.GetsDailyGifts)
                game.ForgoDailyGifts();
            if (!game.GetsOffers)
                game.ForgoOffers();
            if (game.Lesson is null)
                game.BeginStory();
        }

        /// <summary>Sets off on a visit or for home, and waits until that city has loaded.</summary>
        public void ChangeCity(Action leave)
        {
            var left = game.Runtime.Scenes.Active;
            leave();
            game.Until(() => game.Runtime.Scenes.Active != left && game.IsLoaded);
        }

        /// <summary>To the campaign map.</summary>
        public void LeaveResort()
        {
            game.Tap("Battle");
            game.Tap("Play");
            game.Until(() => game.Runtime.Scenes.Active.Name == SceneNames.BATTLE && game.IsLoaded);
        }

        /// <summary>Quits, starts again and comes back to the resort.</summary>
        /// <param name="away">How long the game stays closed.</param>
        public void RestartInResort(TimeSpan away = default)
        {
            game.Restart();
            game.Sleep(away);
            game.Load();
            game.EnterResort();
        }

        public int Amount(string itemKey) =>
            game.Storage.GetItemAmount(game.Resolve<IItemManager>().GetItem(itemKey).Id);

        /// <summary>Adds rows to the item catalogue, until the game is closed.</summary>
        public void Catalogue(params Item[] items) => ((ItemManager)game.Resolve<IItemManager>()).SetItems(items);

        /// <summary>Makes that exactly what the player has.</summary>
        public void SetAmount(string itemKey, int amount)
        {
            var id = game.Resolve<IItemManager>().GetItem(itemKey).Id;
            if (game.Amount(itemKey) is > 0 and var held)
                game.Storage.RemoveItem(id, held, ActionType.DebugOptions, AnalyticsOrigin.None);
            if (amount > 0)
                game.Give(itemKey, amount);
        }

        /// <summary>Puts goods or money into storage, out of nowhere.</summary>
        public void Give(string itemKey, int amount) =>
            game.Storage.AddItem(
                game.Resolve<IItemManager>().GetItem(itemKey),
                amount,
                ActionType.DebugOptions,
                AnalyticsOrigin.None
            );

        /// <summary>For a button that asks whether it is meant. Once, if that is enough.</summary>
        public void TapTwice(Button button)
        {
            // A confirmation is deaf for a moment after any release of the pointer.
            game.Wait(0.2);
            for (var taps = 0; taps < 2 && button.Node.IsActive; taps++)
            {
                game.Tap(button);
                game.Wait(0.3);
            }
        }
    }
}
