/*
 * Shows a dialog with one text field and hands its text to whoever listens to Entered. It makes no
 * judgement itself: DebugPanel compares the code, and it also closes the dialog.
 */
namespace Solmira.Common.Debugging;

/// <summary>Asks for the tester's access code.</summary>
internal sealed class AccessGate : Component
{
    internal required TextField m_field;

    public event Action<string>? Entered;

    public required Button CloseButton { get; init; }

    public static Node Template() =>
        Kit.Screen(
                Kit.Scrim(),
                Kit.Dialog(
                    Kit.Title("tester.title"),
                    Kit.CloseButton(out var close),
                    Kit.Body("tester.access_code"),
                    Kit.Field(out var field).Named("AccessCode")
                )
            )
            .With(new AccessGate { m_field = field, CloseButton = close });

    public void Focus() => m_field.Focus();

    /// <summary>
    /// There is no confirm button. Each change passes on the text so far, so listeners must expect
    /// incomplete codes.
    /// </summary>
    protected override void OnCreate() => m_field.ValueChanged += code => Entered?.Invoke(code);
}
