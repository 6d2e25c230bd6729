namespace Solmira.Common.Core.Audio;

/// <summary>Asks for a sound when the button on its node is clicked, or already when it is pressed.</summary>
public sealed class SoundClickButton(AudioEvent buttonSound, bool onClickDown = false)
    : Component,
        IPointerClickHandler,
        IPointerDownHandler
{
    [Inject]
    private readonly AudioManager m_audioManager = null!;

    public void OnPointerClick(PointerEvent pointer) => PostIf(!onClickDown);

    public void OnPointerDown(PointerEvent pointer) => PostIf(onClickDown);

    private void PostIf(bool isTheMoment)
    {
        if (isTheMoment && Node.Get<Button>().IsUsable)
            m_audioManager.PostEvent(buttonSound);
    }
}
