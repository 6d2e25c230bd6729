using Corvane.SDK.Internal;
using Corvane.Server;
using Newtonsoft.Json.Linq;
using Solmira.Campaign.Battle.Progress;
using Solmira.Engine.Storage;

namespace Solmira.Game.Tests.Common.Startup;

/// <summary>Follows one saved number, which nothing else touches, through memory, the device and the server.</summary>
internal static class SaveProbe
{
    public const string KEY = "InventoryPersistence";
    private const string ITEM = "seashell";

    extension(GameDriver game)
    {
        public int Shells => game.Resolve<InventoryPersistence>().GetItemQuantity(ITEM);
        public int ShellsOnDevice => ShellsIn(game.Reading(() => FennickPlayerPrefs.GetString(KEY)));

        public int ShellsOn(CorvaneServer server) => ShellsIn(server.ReadSave(game.PlayerId).GetValueOrDefault(KEY));

        public void FindShells(int count) => game.Resolve<InventoryPersistence>().AddItemToInventory(ITEM, count);

        public int RequestsTo(string path) =>
            game.Reading(() => CorvaneHttp.RequestHistory.Count(request => request.Url.Contains(path)));

        public void SaveOnServer()
        {
            var isSaved = false;
            game.Resolve<SignalBus>().Fire(new OnSavePlayerSignal(ShouldSaveOnServer: true, () => isSaved = true));
            game.Until(() => isSaved, 5);
        }

        public void RestartWithoutPreferences()
        {
            game.Quit();
            foreach (var file in Directory.GetFiles(game.DataDir, $"{Preferences.FILE_NAME}*"))
                File.Delete(file);
            game.Restart();
        }

        /// <summary>Plays from a start until a text shows.</summary>
        public void LoadUntil(string text) => game.PlayOnUntil(() => game.Sees(text));

        private T Reading<T>(Func<T> read)
        {
            game.Runtime.MakeCurrent();
            return read();
        }
    }

    private static int ShellsIn(string? json) =>
        string.IsNullOrEmpty(json) ? 0 : (int?)JObject.Parse(json)["m_items"]?[ITEM] ?? 0;
}
