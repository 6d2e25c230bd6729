namespace Solmira.Common.UI.Feedback;

/// <summary>Answers a press that a lesson keeps from doing anything.</summary>
internal sealed class LessonReminder(FloatingText.PoolManager floatingTexts, I18N i18N)
{
    public void Show() =>
        floatingTexts.Create(new(i18N.Get("floating_text.lesson_first")) { HasPlate = true, ReplacesRepeat = true });
}
