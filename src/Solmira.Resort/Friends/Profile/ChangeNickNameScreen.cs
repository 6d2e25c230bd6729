using Corvane.SDK;
using Solmira.Common.Accounts;
using Solmira.Common.UI.Feedback;
using Solmira.Resort.UI;

namespace Solmira.Resort.Friends.Profile;

/// <summary>The backend has taken the name.</summary>
internal sealed record OnNicknameChosenSignal;

internal sealed record ChangeNickNameScreenController(Action? OnSuccessCallback = null) : IScreenController;

/// <summary>Offers the present name to be replaced, and sends the new one to the backend.</summary>
internal sealed class ChangeNickNameScreen : UIScreen<ChangeNickNameScreenController>
{
    private const string TEXTS = "screen.change_nickname.";

    internal required Label m_counterText;
    internal required Label m_confirmText;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    private int m_minCharacters;

    /// <summary>The backend has not taken the name, or has not answered.</summary>
    public event Action? Refused;

    public required Button ConfirmButton { get; init; }
    public required Button CancelButton { get; init; }
    public required TextField InputField { get; init; }

    public static Node Template()
    {
        var dialog = Kit.Dialog(
            Kit.Title(TEXTS + "title"),
            Kit.Row(
                ResortKit.Host("cappy", out _, 260),
                Kit.Column(
                        Kit.Row(Kit.Body(TEXTS + "description").LeftAligned().Flex()).Padded(22, 0).Stretched(),
                        Kit.Field(out var input, TEXTS + "type_here"),
                        Kit.Text(Theme.Subheading, out var counter).AlignedSelf(Align.End)
                    )
                    .Gap(Theme.SMALL_GAP)
                    .Wide(540)
            ),
            Kit.Row(
                Kit.Button(ButtonStyle.Secondary, TEXTS + "cancel", out var cancel).Named("Cancel"),
                Kit.Button(
                        ButtonStyle.Primary,
                        out var confirm,
                        Kit.Text(Theme.Number, "button.confirm", out var label)
                    )
                    .Named("Confirm")
            )
        );
        return Kit.Screen(ResortKit.Dusk(), dialog)
            .Popping(dialog)
            .With(
                new ChangeNickNameScreen
                {
                    m_counterText = counter,
                    m_confirmText = label,
                    ConfirmButton = confirm,
                    CancelButton = cancel,
                    InputField = input,
                    ShouldShowWorld = true,
                }
            );
    }

    public bool IsValidWord(string text) => text.Length >= m_minCharacters;

    protected override void OnInit()
    {
        m_minCharacters = PlayerName.Shortest(m_settings);
        InputField.MaxLength = PlayerName.Longest(m_settings);
        InputField.SharesEscape = true;
        InputField.ValueChanged += ShowLength;
        InputField.Deselected += _ => CheckName();
        InputField.Submitted += _ => ConfirmButton.Click();
        ConfirmButton.Clicked += Confirm;
        ConfirmButton.Refused += ResumeTyping;
        CancelButton.Clicked += Hide;
    }

    protected override void OnBeforeShow()
    {
        InputField.Text = CorvaneSDK.Player.Player?.Nickname ?? "";
        ShowLength(InputField.Text);
    }

    protected override void OnAfterShow() => InputField.Focus();

    private void ShowLength(string text)
    {
        m_counterText.Text = $"{text.Length}/{InputField.MaxLength}";
        ConfirmButton.AllowIf(IsValidWord(text), "greyed.short_name", m_minCharacters);
        m_assetService.ChangeFontByPreset(m_confirmText, IsValidWord(text) ? FontStyleType.Green : FontStyleType.Gray);
    }

    private bool CheckName()
    {
        ShowLength(InputField.Text);
        if (!ConfirmButton.Interactable || !CorvaneSDK.LanguageFilterController.IsWordBanned(InputField.Text))
            return ConfirmButton.Interactable;
        m_announcer.Refuse(TEXTS + "banned");
        ConfirmButton.AllowIf(false, TEXTS + "banned");
        return false;
    }

    private void ResumeTyping()
    {
        if (!InputField.IsFocused)
            InputField.Focus();
    }

    private void Confirm()
    {
        if (CheckName())
            PlayerName.Change(InputField.Text, () => OnAnswer(true), () => OnAnswer(false));
    }

    private void OnAnswer(bool isAccepted)
    {
        if (IsDestroyed)
            return;
        if (!isAccepted)
        {
            m_announcer.Refuse(TEXTS + "fail_message");
            Refused?.Invoke();
            ResumeTyping();
            return;
        }
        m_signalBus.Fire<OnNicknameChosenSignal>();
        Controller.OnSuccessCallback?.Invoke();
        Hide();
    }
}
