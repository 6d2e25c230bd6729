namespace Solmira.Common.Debugging;

/// <summary>
/// The tester's panel. It lies over everything in every scene, takes all input while it is open, and runs on real time.
/// F1 or the corner of the window opens it, if the backend has granted that.
/// </summary>
internal sealed partial class DebugPanel : Component, IKeyboardHandler
{
    private const Key KEY = Key.F1;

    internal required Node m_trigger;
    internal required Button m_triggerButton;

    private readonly List<object> m_sources = [];
    private DebugWindow? m_window;
    private AccessGate? m_gate;
    private string m_accessCode = "";
    private bool m_isUnlocked;

    public bool IsTriggerEnabled
    {
        get;
        set
        {
            field = value;
            ShowTrigger();
        }
    } = BuildInfo.IsDebugBuild;

    public bool IsShown => m_window is { Node.IsActiveSelf: true };

    private static InputSystem Input => Runtime.Current.Get<InputSystem>();

    /// <summary>Has a code asked for, once in a run, before the panel opens.</summary>
    public void SetAccessCode(string code) => m_accessCode = code;

    /// <summary>Lists the members of an object that are marked as an <see cref="OptionAttribute">option</see>.</summary>
    public void AddOptions(object source)
    {
        m_sources.Add(source);
        m_window?.Options.Add(source);
    }

    public void Show()
    {
        if (m_window is null)
        {
            m_window = Node.Spawn<DebugWindow>(DebugWindow.Template());
            m_window.CloseButton.Clicked += Hide;
            m_sources.ForEach(m_window.Options.Add);
        }
        m_window.Node.SetActive(true);
        m_window.Options.Refresh();
        TakeInput();
    }

    public void Hide()
    {
        m_window?.Node.SetActive(false);
        m_gate?.Node.Destroy();
        m_gate = null;
        Input.Owner = null;
        ShowTrigger();
    }

    public void OnKey(Key key, KeyModifiers modifiers)
    {
        if (key == Key.Escape)
            Hide();
    }

    public void OnText(string text) { }

    public void OnFocusLost() { }

    protected override void OnCreate()
    {
        m_triggerButton.Clicked += Open;
        ShowTrigger();
    }

    protected override void OnUpdate()
    {
        if (IsTriggerEnabled && Keyboard.WentDown(KEY))
            Open();
    }

    private void Open()
    {
        if (m_isUnlocked || m_accessCode == "")
            Show();
        else if (m_gate is null)
            AskForCode();
    }

    private void AskForCode()
    {
        m_gate = Node.Spawn<AccessGate>(AccessGate.Template());
        m_gate.CloseButton.Clicked += Hide;
        m_gate.Entered += code =>
        {
            if (code != m_accessCode)
                return;
            m_isUnlocked = true;
            Hide();
            Show();
        };
        TakeInput();
        m_gate.Focus();
    }

    private void TakeInput()
    {
        Input.Owner = this;
        ShowTrigger();
    }

    private void ShowTrigger() => m_trigger.SetActive(IsTriggerEnabled && Input.Owner != this);
}
