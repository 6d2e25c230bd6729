using System.Globalization;

namespace Solmira.Engine.UI;

/// <summary>One line of text with a caret and a selection. It moves by whole characters as a reader sees them.</summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>The end of the selection that stays while the caret moves.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string Selection => Text[Start..End];

    public void Reset(string text) => (Text, Caret, Anchor) = (text, text.Length, text.Length);

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    public void MoveTo(int index, bool select)
    {
        Caret = Boundary(Text, index);
        if (!select)
            Anchor = Caret;
    }

    public void Step(bool forwards, bool select)
    {
        if (HasSelection && !select)
            MoveTo(forwards ? End : Start, select);
        else
            MoveTo(forwards ? Caret + StringInfo.GetNextTextElementLength(Text, Caret) : Caret - 1, select);
    }

    public void Erase(bool forwards)
    {
        if (!HasSelection)
            Step(forwards, select: true);
        Replace("");
    }

    /// <summary>Replaces the selection with as much of a text as fits. Line breaks and the like are dropped.</summary>
    public void Insert(string text, int maxLength)
    {
        var line = string.Concat(text.Where(letter => !char.IsControl(letter)));
        Replace(line[..Boundary(line, maxLength - (Text.Length - (End - Start)))]);
    }

    /// <summary>The last place at or before an index that does not split a character.</summary>
    private static int Boundary(string text, int index)
    {
        var place = 0;
        while (
            place < text.Length && place + StringInfo.GetNextTextElementLength(text, place) is var next && next <= index
        )
            place = next;
        return place;
    }

    private void Replace(string text)
    {
        Text = Text[..Start] + text + Text[End..];
        Anchor = Caret = Start + text.Length;
    }
}
