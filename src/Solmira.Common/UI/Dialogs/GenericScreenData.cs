namespace Solmira.Common.UI.Dialogs;

/// <summary>A plain message box.</summary>
/// <param name="OnConfirmCallback">Runs when the confirm button is pressed.</param>
/// <param name="OnCancelCallback">There is a cancel button only when this is set.</param>
/// <param name="Title">The title, or its key.</param>
/// <param name="Description">The body, or its key.</param>
/// <param name="ConfirmText">Empty for the built-in label.</param>
/// <param name="CancelText">Empty for the built-in label.</param>
/// <param name="UseLocalizedText">Whether the texts are keys.</param>
/// <param name="CloseByOverlay">Whether a tap beside the box closes it.</param>
/// <param name="OnDontShowAgainCallback">When set, the box has a toggle, and this runs if it is on at a button press.</param>
/// <param name="DontShowAgainText">Always a key; empty for the built-in label.</param>
/// <param name="OnUIScreenCloseButtonCallback">Runs after a close by the overlay.</param>
public sealed record GenericScreenData(
    Action? OnConfirmCallback,
    Action? OnCancelCallback,
    string Title,
    string Description,
    string ConfirmText = "",
    string CancelText = "",
    bool UseLocalizedText = true,
    bool CloseByOverlay = true,
    Action? OnDontShowAgainCallback = null,
    string DontShowAgainText = "",
    Action? OnUIScreenCloseButtonCallback = null
)
{
    /// <summary>
    /// Tells the player something, and asks nothing. Its texts are <paramref name="key"/>.title and
    /// <paramref name="key"/>.description.
    /// </summary>
    public static GenericScreenData Notice(I18N texts, string key, params ReadOnlySpan<object?> values) =>
        new(
            OnConfirmCallback: () => { },
            OnCancelCallback: null,
            texts.Get($"{key}.title"),
            texts.Get($"{key}.description", values),
            texts.Get("button.ok"),
            UseLocalizedText: false
        );

    /// <summary>The description holds what a player wrote, so tags in it mean nothing.</summary>
    public bool IsLiteral { get; init; }

    /// <summary>Confirming loses or ends something, so that button is red.</summary>
    public bool IsDangerous { get; init; }

    /// <summary>The second button calls for help, and cancels nothing.</summary>
    public bool OffersHelp { get; init; }

    /// <summary>Shown below the text, if there is one.</summary>
    public Sprite? Picture { get; init; }
}

/// <summary>Asks the scene's <see cref="GenericScreenNonUI"/> to show a message box.</summary>
public sealed record ShowGenericScreenNonUISignal(GenericScreenData GenericScreenData);
