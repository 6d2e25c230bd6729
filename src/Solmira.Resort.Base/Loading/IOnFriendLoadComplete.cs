namespace Solmira.Resort.Loading;

/// <summary>Hears of the end of loading in a visited city, where <see cref="IOnLoadComplete"/> does not.</summary>
internal interface IOnFriendLoadComplete
{
    void OnLoadComplete();
}
