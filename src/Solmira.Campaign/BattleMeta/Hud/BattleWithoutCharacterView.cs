namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>Tells a player who starts a stage with an empty deck what is missing.</summary>
internal sealed class BattleWithoutCharacterView : Component
{
    internal required Node m_battleMessageObjectHolder;

    public static Node Template() =>
        Kit.Screen(
                Kit.Pill(Kit.Icon("warning"), Kit.Text(Theme.Number, "battle.empty_deck"))
                    .Tall(104)
                    .Hidden()
                    .Out(out var message)
            )
            .Named("EmptyDeckMessage")
            .With(new BattleWithoutCharacterView { m_battleMessageObjectHolder = message });

    public void TryEnterBattleWithoutCharacters(bool isToActivate)
    {
        StopAllRoutines();
        m_battleMessageObjectHolder.SetActive(isToActivate);
        if (isToActivate)
            m_battleMessageObjectHolder.TweenScale(1, 0.2f).From(0.7f).Ease(Ease.OutBack);
    }

    public void HideAfterTime(float time) => StartRoutine(Coroutiner.DoWaitForSeconds(HideMessage, time));

    protected override void OnDisable() => HideMessage();

    private void HideMessage() => m_battleMessageObjectHolder.SetActive(false);
}
