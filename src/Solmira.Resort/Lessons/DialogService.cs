using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Production.Factories;
using Solmira.Resort.Quests;
using Solmira.Resort.UI;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Resort.Lessons;

/// <inheritdoc cref="IDialogService"/>
internal sealed class DialogService(
    SignalBus signalBus,
    TutorialManager tutorialManager,
    ScreenManager screenManager,
    DialogScreenController.Factory controllerFactory,
    DialogManager dialogManager
) : IDialogService, IInitializable
{
    private const string FACTORY_DIALOG_KEY = "FACTORY_FIRST_DIALOG_KEY_";
    private const string CAN_SHOW_LAST_TUTORIAL_DIALOG_KEY = "CAN_SHOW_LAST_TUTORIAL_DIALOG_KEY";

    [Inject]
    private readonly QuestService m_questService = null!;

    [Inject]
    private readonly LevelScreenHold m_levelScreenHold = null!;

    public void Initialize()
    {
        signalBus.Subscribe<OnNeighborhoodUnlockedSignal>(OnNeighborhoodUnlocked);
        signalBus.Subscribe<OnShowDialogAfterLastTutorialSignal>(_ => OnShowDialogAfterLastTutorial());
    }

    public void ShowDialog(string key, Action? afterDialog = null)
    {
        if (dialogManager.ContainsDialogKey(key))
            screenManager.GetScreen<DialogScreen>().Show(controllerFactory.Create(new(key, null)), null, afterDialog);
        else
            afterDialog?.Invoke();
    }

    /// <summary>Plays a factory's conversation on the first visit at each of its levels, once on this device.</summary>
    public void TryShowFactoryDialog(FactoryScreenController factory, Action afterShow)
    {
        var (id, level) = (factory.Building.Model.Id, factory.GetFactoryLevel());
        if (MarkHandled(id, level) && !tutorialManager.HasActiveTutorial)
            ShowDialog($"first_dialog.factory_{id}_{level}", afterShow);
        else
            afterShow();
    }

    public void OnNeighborhoodUnlocked(OnNeighborhoodUnlockedSignal signal)
    {
        if (tutorialManager.HasActiveTutorial)
            Log.Error("Neighborhood tutorial not shown");
        else
            m_levelScreenHold.Then(() => Greet(signal.NeighborhoodId));
    }

    public static string NeighborhoodDialogKey(int id) => $"first_dialog.neighborhood_{id}";

    /// <summary>The record reads "12:1,2". False if it has the level already, or cannot be read.</summary>
    private static bool MarkHandled(int modelId, int level)
    {
        var key = FACTORY_DIALOG_KEY + modelId;
        var record = FennickPlayerPrefs.GetString(key);
        var isNew = record is "" || record.Split(':') is [_, var levels, ..] && !levels.Split(',').Contains($"{level}");
        if (isNew)
            FennickPlayerPrefs.Set(key, record is "" ? $"{modelId}:{level}" : $"{record},{level}");
        return isNew;
    }

    private void Greet(int neighborhoodId)
    {
        if (!tutorialManager.HasActiveTutorial)
            ShowDialog(NeighborhoodDialogKey(neighborhoodId));
    }

    private void OnShowDialogAfterLastTutorial()
    {
        if (FennickPlayerPrefs.GetString(CAN_SHOW_LAST_TUTORIAL_DIALOG_KEY) == bool.FalseString)
            return;
        FennickPlayerPrefs.Set(CAN_SHOW_LAST_TUTORIAL_DIALOG_KEY, bool.FalseString);
        foreach (var quest in m_questService.ActiveQuests)
            signalBus.Fire(new OnContinueQuestSignal(quest));
    }
}
