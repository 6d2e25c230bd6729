using Newtonsoft.Json;
using Solmira.Driving.Monkeying;
using Solmira.Engine.Storage;

namespace Solmira.Lab.Crashing;

/// <summary>
/// Saves after every frame that has changed a record, and says what the resort holds: before it writes, and again once
/// that is on the disk. A killed game must come back as one or the other.
/// </summary>
internal sealed class ResortJournal(GameDriver game)
{
    public const string SAVING = "saving ";
    public const string SAVED = "saved ";
    public const string AWAY = "away ";

    private string m_estate = "";
    private bool m_isAway = true;
    private Scene? m_visited;

    public void Watch() =>
        game.RunFrame = (runtime, seconds) =>
        {
            // Else the scene could write something before it is said.
            if (!m_isAway)
                game.Saver.LockSave();
            runtime.Step(seconds);
            // A visit ends a frame before its scene does.
            if (game.IsInResort && !game.IsAtHome)
                m_visited = runtime.Scenes.Active;
            var isAway = !game.IsAtHome || runtime.Scenes.Active == m_visited;
            if (!isAway)
                Write();
            else if (!m_isAway)
                Console.WriteLine(AWAY + m_estate);
            m_isAway = isAway;
        };

    private void Write()
    {
        if (!game.Runtime.Scenes.Active.Container.ResolveAll<ILocalDataPersistable>().Exists(record => record.IsDirty))
            return;
        var estate = JsonConvert.SerializeObject(Estate.Of(game));
        if (estate != m_estate)
            Console.WriteLine(SAVING + estate);
        game.Saver.TrySaveLocalAndServer(force: true);
        Preferences.Current.TryWriteNow();
        if (estate != m_estate || m_isAway)
            Console.WriteLine(SAVED + estate);
        m_estate = estate;
    }
}
