namespace Solmira.Common.Startup.Loading;

/// <summary>Tells a scene, while it is built, whose city it is to show. Where none is bound, it is the player's own.</summary>
public interface IFriendMode
{
    bool IsFriendMode { get; }

    /// <summary>Goes home. During a lesson it waits for the lesson's end.</summary>
    void LoadGameAsDefaultMode();
}
