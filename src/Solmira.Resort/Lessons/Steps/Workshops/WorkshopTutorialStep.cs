using Solmira.Common.Tutorial;
using Solmira.Resort.Production.Workshops;

namespace Solmira.Resort.Lessons.Steps.Workshops;

/// <summary>The base of the steps that happen in a workshop's hall.</summary>
internal abstract class WorkshopTutorialStep : TutorialStep
{
    [Inject]
    protected readonly ScreenManager m_screenManager = null!;

    protected WorkshopScreen Hall => m_screenManager.GetScreen<WorkshopScreen>();

    protected virtual string ClosedError => "Workshop screen should be open";

    protected sealed override void OnStart()
    {
        if (!Hall.IsShown())
        {
            GiveUp(ClosedError);
            return;
        }
        Listen<OnScreenRefreshedSignal>(signal =>
        {
            if (signal.Screen is WorkshopScreen)
                ShowTarget();
        });
        ListenToWork();
        ShowTarget();
    }

    /// <summary>The card of the job that makes a product.</summary>
    protected WorkshopJobView? FindCard(int productId) =>
        Hall.WorkshopJobs.FirstOrDefault(card => card.Node.IsActiveSelf && card.Job.Product?.ItemId == productId);

    protected virtual void ListenToWork() { }

    /// <summary>Runs at the start, and again when the hall has been fitted out with new machines.</summary>
    protected abstract void ShowTarget();
}
