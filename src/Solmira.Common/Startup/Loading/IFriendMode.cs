namespace Solmira.Common.Startup.Loading;

/// <summary>Tells a scene, while it is built, whose city it is to show. Where none is bound, it is the player's own.</summary>
public interface IFriendMode
{
    bool IsFriendMode { get; }
}
