namespace Solmira.Resort.UI.Help;

internal sealed class HelperScreenController(Helper helper, IHelperManager helperManager, I18N i18N) : IScreenController
{
    public string Title => i18N.GetOrDefault($"helper.{ScreenType.ToLowerInvariant()}.title", ScreenType);
    public IReadOnlyList<HelperMessage> Messages => helper.HelperMessages;
    public string TriggerType => helper.TriggerType;
    public string ScreenType => helper.ScreenType;

    public void AddInPersistence() => helperManager.AddScreenTypeInPersistence(ScreenType);
}

/// <summary>A picture over a line of text.</summary>
internal sealed class HelperStepView(Label text, Image image) : Component
{
    public void SetInfo(string description, Sprite? picture) => (text.Text, image.Sprite) = (description, picture);
}

/// <summary>Explains a feature in a few steps. Those for which the board has no room are left out.</summary>
internal sealed partial class HelperScreen : UIScreen<HelperScreenController>
{
    public const int STEPS = 3;

    internal required Label m_title;
    internal required List<HelperStepView> m_steps;

    [Inject]
    private readonly AssetService m_assetService = null!;

    protected override void OnBeforeShow()
    {
        m_title.Text = Controller.Title;
        foreach (var (view, step) in m_steps.Zip(Controller.Messages))
        {
            view.SetInfo(step.Message, m_assetService.GetHelperResource(step.Resource));
            view.Node.SetActive(true);
        }
        DeactivateItems(Controller.Messages.Count, m_steps);
    }

    protected override void OnAfterHide()
    {
        if (Controller.TriggerType != Helper.BUTTON_TRIGGER)
            Controller.AddInPersistence();
    }
}
