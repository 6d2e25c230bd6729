namespace Solmira.Driving.Bots.Resort.Chores;

internal sealed class ClaimQuests(GameDriver game) : IChore
{
    public bool TryDo()
    {
        if (game.Quests.ActiveQuests.FirstOrDefault(quest => quest.IsReadyToComplete) is not { } ready)
            return false;
        game.OpenQuest(ready.Key);
        game.Tap("Claim");
        game.Wait(0.5);
        return true;
    }
}
