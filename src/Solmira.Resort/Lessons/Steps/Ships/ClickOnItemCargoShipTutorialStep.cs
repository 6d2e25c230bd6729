using Solmira.Common.Tutorial;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.Trade.Ships;
using Solmira.Resort.Trade.Ships.Screen;

namespace Solmira.Resort.Lessons.Steps.Ships;

/// <summary>Has every box of the first ship filled, one after another, with goods that the lesson gives.</summary>
internal sealed class ClickOnItemCargoShipTutorialStep : CargoShipTutorialStep
{
    private const int MOST_FRAMES = 1000;
    private const float POP_UP_SECONDS = 0.3f;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    private List<CargoShipRequirementItemScreen> EmptyBoxes =>
        FirstLane?.CargoShipRequirementItemScreens.Where(box => !box.DealRequirement.IsDone).ToList() ?? [];

    protected override void OnStart()
    {
        Listen<OnCargoShipItemClickedSignal>(_ => Run(PointAtPopUp()));

        // Whatever has closed the pop-up, the boxes show how to go on.
        Listen<OnScreenAfterHideSignal>(signal =>
        {
            if (signal.Screen is CargoShipPopUpScreen)
                PointAtNextBox();
        });
        Run(AwaitHarbour());
    }

    protected override void OnComplete()
    {
        m_screenManager.CloseDialog();
        Harbour.Hide();
    }

    private IEnumerator<Wait> AwaitHarbour()
    {
        for (var frame = 0; frame < MOST_FRAMES && FirstLane is null; frame++)
            yield return Wait.Frame;
        if (FirstLane is null)
        {
            Log.Error("CARGOSHIP SCREEN IS NULL");
            EndTutorial();
            yield break;
        }

        ProvideGoods();
        yield return Wait.EndOfFrame;
        PointAtNextBox();
    }

    /// <summary>Two boxes may ask for the same goods.</summary>
    private void ProvideGoods()
    {
        var goods = EmptyBoxes
            .GroupBy(box => box.DealRequirement.ItemId, box => box.DealRequirement.Quantity)
            .Select(boxes => new ItemRequirement(boxes.Key, boxes.Sum()));
        m_storageManager.Guarantee(goods, AnalyticsOrigin.CargoShip, "CargoShipTutorial");
        EmptyBoxes.ForEach(box => box.UpdateView());
    }

    private void PointAtNextBox()
    {
        if (EmptyBoxes is [{ Node: var box }, ..])
            Point(new(box, PointerDirection.LowerLeft, PointerType.CURVE_ARROW) { Offset = new(-0.22f, 0.02f) }, [box]);
        else
            CompleteStep();
    }

    private IEnumerator<Wait> PointAtPopUp()
    {
        TutorialPointer.HidePointer();
        yield return Wait.Seconds(POP_UP_SECONDS);
        var popUp = m_screenManager.GetScreen<CargoShipPopUpScreen>();
        if (popUp.IsShown())
            Point(new(popUp.DealButton.Node, PointerDirection.Up, PointerType.CURVE_ARROW), [popUp.DealButton.Node]);
        else
            PointAtNextBox();
    }
}
