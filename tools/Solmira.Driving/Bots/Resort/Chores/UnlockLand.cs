namespace Solmira.Driving.Bots.Resort.Chores;

internal sealed class UnlockLand(GameDriver game) : IChore
{
    public bool TryDo()
    {
        if (game.LandOnOffer.FirstOrDefault(land => game.CanPay(land.Requirements)) is not { } next)
            return false;
        game.Tap(game.LookAtLand(next.Id));
        game.Tap("UnlockButton");
        game.Until(() => game.Land.IsUnlocked(next.Id), 10);
        game.Wait(4);
        return true;
    }
}
