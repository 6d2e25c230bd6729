namespace Solmira.Resort.Trade.Post;

/// <summary>Knows which goods lie ready for a resident, so that no visitor gets them by mistake.</summary>
internal interface IPromisedGoods
{
    /// <returns>The key of the resident who would go without if so many were sold.</returns>
    string? FindWhoWouldMiss(int itemId, int sold);
}
