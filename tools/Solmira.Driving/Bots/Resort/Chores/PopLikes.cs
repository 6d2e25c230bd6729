namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Takes the gifts of those who liked the resort.</summary>
internal sealed class PopLikes(GameDriver game) : IChore
{
    public bool TryDo()
    {
        if (game.LikeBalloons is not [var balloon, ..])
            return false;
        game.Pop(balloon);
        return true;
    }
}
