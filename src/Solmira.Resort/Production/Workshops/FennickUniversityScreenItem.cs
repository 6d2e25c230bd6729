namespace Solmira.Resort.Production.Workshops;

/// <summary>The university's machine, which feeds out a sheet in the colour of its blueprint as the time runs.</summary>
internal sealed class FennickUniversityScreenItem : WorkshopScreenItem
{
    private const string COMPLETED_TEXT_KEY = "screen.fennick_university.completed";
    private const string EMPTY_TEXT_KEY = "screen.fennick_university.empty";

    /// <summary>From the start of a job to its end.</summary>
    internal static readonly Between PaperScale = (0.72f, 0.8f);
    internal static readonly Between PaperPosition = (0, 136);

    internal required Image m_paperImage;
    internal required Node m_translatingTextObject;

    protected override string EmptyTextKey => EMPTY_TEXT_KEY;
    protected override string CompletedTextKey => COMPLETED_TEXT_KEY;

    public static new Node Template()
    {
        var picture = WorkshopMachineState.Plotter(out var machine, out var load, out var sheet);
        var drawing = Kit.Tag(out _).Pinned(Anchor.Top, 0, -22);
        drawing.FindInChildren<Label>()!.Node.With(new I18NText("screen.fennick_university.translating"));
        return Bay(picture.Add(drawing), Controls.Template(out var controls))
            .With(
                new FennickUniversityScreenItem
                {
                    m_machineState = machine,
                    m_requirementItemImage = load,
                    m_controls = controls,
                    m_paperImage = sheet,
                    m_translatingTextObject = drawing,
                }
            );
    }

    public static Color GetPaperColor(ItemID blueprint) =>
        blueprint switch
        {
            ItemID.Blueprint_1 => Color.Hex(0x4FA8FF),
            ItemID.Blueprint_2 => Color.Hex(0x5FD96A),
            ItemID.Blueprint_3 => Color.Hex(0xBE7DFF),
            ItemID.Blueprint_4 => Color.Hex(0xFFD23F),
            _ => Color.White,
        };

    public override void LoadItem()
    {
        base.LoadItem();
        SetPaperColor();
        m_paperImage.Node.SetActive(true);
        if (IsCompleted)
            SetFinalPaperPosition();
        else
            AnimateMachineItem();
    }

    public void OnJobDone()
    {
        SetFinalPaperPosition();
        UpdateTexts();
    }

    protected override void UpdateViews() => AnimateMachineItem();

    protected override void SetTimerActiveState(bool state)
    {
        base.SetTimerActiveState(state);
        m_translatingTextObject.SetActive(state);
    }

    protected override void StopTimer()
    {
        base.StopTimer();
        SetFinalPaperPosition();
    }

    private void AnimateMachineItem()
    {
        var left = DateToComplete - m_timeManager.UtcNow;
        if (left <= TimeSpan.Zero)
            return;
        var done = 1 - (float)Math.Min(1, left / Duration);
        PlacePaper(
            float.Lerp(PaperPosition.Min, PaperPosition.Max, done),
            new Vector2(float.Lerp(PaperScale.Min, PaperScale.Max, done))
        );
    }

    /// <summary>The sheet drops back behind the roller, and stays there when the blueprint is taken.</summary>
    private void SetFinalPaperPosition()
    {
        if (IsCompleted)
            PlacePaper(PaperPosition.Min, new Vector2(PaperScale.Min, PaperScale.Max));
    }

    private void PlacePaper(float height, Vector2 scale) =>
        (m_paperImage.Node.AnchoredPosition, m_paperImage.Node.LocalScale) = (new Vector2(0, height), scale);

    private void SetPaperColor()
    {
        if (GetBluePrintFromRewards() is not { } blueprint)
            return;
        m_paperImage.Color = GetPaperColor((ItemID)blueprint.Id);
        SendUniversityInfoHook(blueprint);
    }

    private IItem? GetBluePrintFromRewards()
    {
        var job = JobItem!.Job;
        var blueprint = job.GetItemRewardList()
            .Select(reward => m_itemManager.GetItem(reward.ItemId))
            .FirstOrDefault(item => item.ItemType == ItemType.BLUEPRINTS);
        if (blueprint is null)
            Log.Error($"There is no one item reward with type: {ItemType.BLUEPRINTS} for this job id: {job.Id}");
        return blueprint;
    }

    private void SendUniversityInfoHook(IItem item) =>
        m_signalBus.Fire(new OnBlueprintProducedSignal(item.Name, HasUsedSpeedUp));
}
