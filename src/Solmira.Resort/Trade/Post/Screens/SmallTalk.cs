using System.Runtime.CompilerServices;

namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>Keeps visitors from repeating each other: each has the line that was heard longest ago, and keeps to it.</summary>
internal sealed class SmallTalk
{
    private readonly ConditionalWeakTable<TradeDeal, string> m_lines = new();

    /// <summary>The last one is the latest.</summary>
    private readonly List<string> m_heard = [];

    /// <returns>An empty text if there is no line.</returns>
    public string Choose(TradeDeal deal, IEnumerable<string> lines)
    {
        if (m_lines.TryGetValue(deal, out var line))
            return line;
        line = lines.Skip(deal.VisitorId % 2).Concat(lines.Take(deal.VisitorId % 2)).MinBy(m_heard.IndexOf) ?? "";
        m_heard.Remove(line);
        m_heard.Add(line);
        m_lines.Add(deal, line);
        return line;
    }
}
