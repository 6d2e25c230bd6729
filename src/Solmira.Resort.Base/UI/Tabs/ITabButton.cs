namespace Solmira.Resort.UI.Tabs;

internal interface ITabButton
{
    /// <summary>The value of its tab in the screen's enumeration.</summary>
    int EnumIndex { get; set; }
    bool IsActive { get; }

    /// <summary>Selects it.</summary>
    void SetActive();

    void SetInactive();

    /// <summary>Makes it deaf to the pointer.</summary>
    void SetInactiveButton();

    void SetActiveButton();

    void Init(Action<ITabButton> onButtonClicked, string screenName, string buttonText);

    void Show();

    void Hide();

    void ShowNotification(string notificationText);

    void HideNotification();
}

internal interface ITabButtonFactory
{
    ITabButton Create(Node parent);
}

internal sealed record OnTabChangeSignal(ITabButton TabButton);

/// <summary>A row of tabs, of which one is selected.</summary>
internal sealed class TabsContainer : Component
{
    public ITabButton? ActiveTab { get; private set; }

    public void SetActiveTab(ITabButton tabButton)
    {
        if (ActiveTab != tabButton)
            ActiveTab?.SetInactive();
        ActiveTab = tabButton;
    }
}

/// <summary>Marks the parent of a screen's tab panels.</summary>
internal sealed class TabContentContainer : Component;
