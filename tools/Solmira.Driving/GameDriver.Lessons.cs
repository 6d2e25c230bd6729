using Newtonsoft.Json;
using Solmira.Common.Platform.Billing;
using Solmira.Common.Tutorial;
using Solmira.Resort.Hud;
using Solmira.Resort.Lessons;
using Solmira.Resort.Levels.Retroactive;
using Solmira.Resort.Quests;
using Solmira.Resort.World.Neighborhoods;

namespace Solmira.Driving;

public sealed partial class GameDriver
{
    /// <summary>Whether tutorials play. While false, each scene that loads counts all of its own as completed.</summary>
    public bool IsNewPlayer { get; set; }

    /// <summary>Whether the resort's tutorials play, for a player who has had those of the battle mode.</summary>
    public bool IsNewGuest { get; set; }

    /// <summary>Unless this is set before the resort is entered, its calendar never opens over what is being played.</summary>
    public bool GetsDailyGifts { get; set; }

    /// <summary>Unless this or <see cref="IsNewPlayer"/> is set before the resort is entered, quests start and land opens without their dialog, and parcels come without their notice.</summary>
    public bool HearsOfQuests { get; set; }

    /// <summary>Unless this is set before the resort is entered, new mail does not open the mail box.</summary>
    public bool OpensMail { get; set; }

    /// <summary>Unless this is set before the resort is entered, its levels start no special or chain offers.</summary>
    public bool GetsOffers { get; set; }

    /// <summary>Unless this is set before the resort is entered, the pretend store finds a full pocket.</summary>
    public bool SavesUp { get; set; }

    /// <summary>A real first start, played as far as the first step of the first lesson.</summary>
    public static GameDriver NewPlayer(LaunchOptions? options = null) =>
        Loaded(new GameDriver(options) { IsNewPlayer = true });

    private void HushQuests(Scene scene)
    {
        if (IsNewPlayer || IsNewGuest || HearsOfQuests || scene.Container.TryResolve<QuestService>() is not { } quests)
            return;
        var signals = scene.Container.Resolve<SignalBus>();
        signals.Unsubscribe<OnStartQuest>(quests.OnStartQuest);
        signals.Unsubscribe<OnRetroactiveRewardsSignal>(quests.OnRetroactiveRewards);
        signals.Unsubscribe<OnNeighborhoodUnlockedSignal>(
            scene.Container.Resolve<DialogService>().OnNeighborhoodUnlocked
        );
    }

    private void HushMail(Scene scene)
    {
        if (!OpensMail)
            scene.Container.TryResolve<HUDElementsController>()?.m_hudMail.m_showScreenAfterLoad = false;
    }

    private void FillPocket(Scene scene)
    {
        if (!SavesUp)
            scene.Container.TryResolve<PocketMoney>()?.Left = PocketMoney.FULL;
    }

    // Read in like a save, so that it neither asks for one nor counts as a change.
    private void SkipTutorials(Scene scene)
    {
        var isTaught = IsNewPlayer || (IsNewGuest && scene.Name == SceneNames.CITY);
        if (isTaught || scene.Container.TryResolve<TutorialPersistence>() is not { } persistence)
            return;
        var names = scene.Container.ResolveAll<Tutorial>().Select(tutorial => tutorial.TutorialName);
        persistence.Populate(JsonConvert.SerializeObject(new { m_completedTutorials = names }));
    }
}
