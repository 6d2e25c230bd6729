using Solmira.Common.Core.Audio;
using Solmira.Resort.Production.Rooms;
using static Solmira.Resort.Production.Workshops.WorkshopMachineState;

namespace Solmira.Resort.Production.Workshops;

// The machines, which are always rebuilt from the saved queue, and the sound of their work.
internal sealed partial class WorkshopScreen
{
    internal required Node m_firstWorkshopScreenItemQueueContainer;
    internal required Harvest m_harvest;
    internal required List<AudioEvent> m_jobSoundsList;

    [Inject]
    private readonly WorkshopScreenItem.WorkshopScreenItemFactory m_itemFactory = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private AudioEvent? m_playingJobSound;

    /// <summary>By the index that a job remembers.</summary>
    public List<WorkshopScreenItem> WorkshopScreenItemList { get; } = [];
    public WorkshopScreenItem FirstWorkshopScreenItem => WorkshopScreenItemList[0];
    public Node WorkshopScreenItemQueueContainer => m_firstWorkshopScreenItemQueueContainer;
    public bool IsJobSoundPlaying => m_playingJobSound is not null;

    private void LoadAllQueueJobs()
    {
        ClearWorkshopScreenItem();
        InstantiateWorkshopScreenItems();
        LoadWorkshopScreenItems();
        m_containerBuySlotButton.MoveToFront();
    }

    private void ClearWorkshopScreenItem()
    {
        foreach (var machine in WorkshopScreenItemList)
        {
            machine.Node.SetActive(false);
            machine.Node.Destroy();
        }
        WorkshopScreenItemList.Clear();
    }

    private void InstantiateWorkshopScreenItems()
    {
        var template = m_assetService.GetWorkshopScreenItem(BuildingModelKey) ?? WorkshopScreenItem.Template;
        var owned = Math.Max(1, Controller.GetTotalSlots());

        // A job may stand on a machine that the table no longer grants.
        var count = Controller
            .GetActiveJobsInTheQueue()
            .Select(job => job.JobItemIndexInScreen + 1)
            .Append(owned)
            .Max();
        for (var index = 0; index < count; index++)
        {
            var machine = m_itemFactory.Create(WorkshopScreenItemQueueContainer, template);
            machine.IsSurplus = index >= owned;
            machine.SetupItemPlaceholder(CurrentFactory);
            machine.SetQueueIndex(index);
            machine.SetCallbacks(SpeedUp, Celebrate);
            WorkshopScreenItemList.Add(machine);
        }
    }

    private void LoadWorkshopScreenItems()
    {
        foreach (var jobItem in Controller.GetActiveJobsInTheQueue())
            LoadWorkshopScreenItem(jobItem.JobItemIndexInScreen, jobItem);
    }

    private void LoadWorkshopScreenItem(int index, JobItem jobItem)
    {
        if (WorkshopScreenItemList.ElementAtOrDefault(index) is not { } machine)
            return;
        machine.StartTimer(jobItem);
        machine.LoadItem();
        machine.LoadWorkshopScreenItem((Controller.GetJobById(jobItem.JobId) ?? jobItem.Job).Product);
    }

    // The advert's rule hears of a speed-up after this screen does.
    private void SpeedUp(JobItem jobItem)
    {
        Controller.SpeedUp(jobItem);
        UpdateSpeedUpAdButton();
    }

    private void Celebrate(ItemReward product, ExperienceReward? experience, Vector2 from)
    {
        m_harvest.Celebrate(product, experience, from);
        Host.Cheer();
    }

    private void OnAddProductToQueue(OnAddFactoryJobSignal signal)
    {
        PlayJobSound();
        if (Controller.GetLastActiveJobInTheQueue() is { } queued)
            LoadWorkshopScreenItem(signal.JobViewIndex, queued);
        UpdateSpeedUpAdButton();
    }

    private void OnCollectWorkshopJobSignal(OnCollectFactoryJobSignal signal)
    {
        if (!signal.IsRefresh)
            return;
        WorkshopScreenItemList
            .ElementAtOrDefault(Controller.GetLastInactiveJobIndex())
            ?.m_machineState.SetMachineState(WorkshopMachineStateType.standingBy);
        UpdateSpeedUpAdButton();
    }

    private void OnRemoveWorkshopProductSignal(OnRemoveFactoryProductSignal signal)
    {
        if (Controller.GetLastActiveJobInTheQueue() is null)
            FirstWorkshopScreenItem.m_machineState.SetMachineState(WorkshopMachineStateType.standingBy);
        else
            LoadAllQueueJobs();
        UpdateSpeedUpAdButton();
    }

    private void OnJobDoneSignal(object signal)
    {
        UpdateSpeedUpAdButton();
        StopJobSound();
    }

    private AudioEvent? GetJobSound(string eventName) => m_jobSoundsList.Find(sound => sound.Name == eventName);

    private void PlayJobSound()
    {
        if (IsJobSoundPlaying || !Controller.HasUncompletedJobInTheQueue())
            return;
        m_playingJobSound = GetJobSound($"play_{BuildingModelKey}_working");
        m_audioManager.PostEvent(m_playingJobSound, Node);
    }

    private void StopJobSound()
    {
        if (!Controller.HasUncompletedJobInTheQueue())
            ForceStopJobSound();
    }

    private void ForceStopJobSound()
    {
        m_audioManager.StopEvent(m_playingJobSound, Node);
        m_playingJobSound = null;
    }
}
