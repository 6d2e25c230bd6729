namespace Solmira.Campaign.Battle.Rounds;

/// <summary>Walks a linked list as a ring. Nothing calls this yet.</summary>
internal static class LinkedListExtension
{
    public static LinkedListNode<T> NextOrFirst<T>(this LinkedListNode<T> node) => node.Next ?? node.List!.First!;

    public static LinkedListNode<T> PreviousOrLast<T>(this LinkedListNode<T> node) => node.Previous ?? node.List!.Last!;
}
