using System.Text;

namespace Solmira.Engine.Drawing.Text;

/// <summary>The letters from <paramref name="Start"/> up to <paramref name="End"/>, set on one baseline.</summary>
/// <param name="Width">Without the blanks at its end.</param>
/// <param name="Top">Downwards from the top of the first line.</param>
/// <param name="Size">Of its largest letter.</param>
internal readonly record struct Line(int Start, int End, float Width, float Top, float Height, float Size)
{
    public const float CAP_HEIGHT = 0.714f;

    /// <summary>Capitals are centred in the line, which is what looks centred on a button.</summary>
    public float Baseline => Top + (Height + Size * CAP_HEIGHT) / 2;
}

/// <summary>
/// Breaks letters into lines of a given width. A hyphenated word stays whole, and an amount with what it counts, unless they
/// are too long for a line. Two lines part between sentences if they can. A paragraph that would end on a word or two is
/// evened out if it is centred, and else only so far that its last line is no stub.
/// </summary>
internal sealed class TextLines
{
    // Layout hands back the width that was measured, give or take rounding.
    public const float TOLERANCE = 0.05f;

    /// <summary>A last line looks left over if it is shorter than this share of the others.</summary>
    private const float STUB = 0.25f;

    /// <summary>Two lines of whole sentences look uneven if one is shorter than this share of the other.</summary>
    private const float LEAST_SENTENCE = 0.35f;

    /// <summary>Halvings until the width is right to a few pixels.</summary>
    private const int EVENING_STEPS = 7;

    /// <summary>By which share of the room lines get shorter until the last is no stub.</summary>
    private const float FILLING_STEP = 0.02f;

    private const int SMALL_WORD = 3;

    public List<Line> Lines { get; } = [];
    public Vector2 Size { get; private set; }

    /// <summary>Some word was too long for a line of its own.</summary>
    public bool SplitsWord { get; private set; }

    public void Break(List<Letter> letters, TextStyle style, float scale, float maxWidth, bool isCentred = true)
    {
        Lines.Clear();
        Size = default;
        SplitsWord = false;
        var (start, room, roomBelow) = (0, 0f, 0f);
        do
        {
            if (start == 0 || letters[start - 1].CodePoint == '\n')
                (room, roomBelow) = Even(letters, start, (maxWidth + TOLERANCE) / scale, isCentred);
            var (end, splits) = FindEnd(letters, start, room);
            SplitsWord |= splits;
            if (!splits)
                end = LeaveCompany(letters, start, end, roomBelow);
            room = roomBelow;
            AddLine(letters, start, end, style, scale);
            start = end;
        } while (start < letters.Count);

        if (letters is [.., { CodePoint: '\n' }])
            AddLine(letters, start, start, style, scale);
    }

    /// <summary>The widths for a paragraph's first line and the others: what there is, or so much less that they come out well.</summary>
    private static (float First, float Others) Even(List<Letter> letters, int start, float maxWidth, bool isCentred)
    {
        var (lines, endsOnStub) = Count(letters, start, maxWidth);
        if (lines == 2 && PartSentences(letters, start, maxWidth) is { } first)
            return (first, maxWidth);
        if (!endsOnStub)
            return (maxWidth, maxWidth);
        if (!isCentred && FillOut(letters, start, maxWidth, lines) is { } width)
            return (width, width);
        var (tooNarrow, enough) = (maxWidth / 2, maxWidth);
        for (var step = 0; step < EVENING_STEPS; step++)
        {
            var middle = (tooNarrow + enough) / 2;
            if (Count(letters, start, middle).Lines <= lines)
                enough = middle;
            else
                tooNarrow = middle;
        }
        return (enough, enough);
    }

    /// <summary>The largest width at which a paragraph of as many lines ends on more than a stub.</summary>
    private static float? FillOut(List<Letter> letters, int start, float maxWidth, int lines)
    {
        for (var share = 1 - FILLING_STEP; share > 0.5f; share -= FILLING_STEP)
        {
            var (count, endsOnStub) = Count(letters, start, share * maxWidth);
            if (count > lines)
                return null;
            if (!endsOnStub)
                return share * maxWidth;
        }
        return null;
    }

    /// <summary>The width of the first of two lines, each of whole sentences and as alike as can be; null if none fit.</summary>
    private static float? PartSentences(List<Letter> letters, int start, float maxWidth)
    {
        var end = letters.FindIndex(start, static letter => letter.CodePoint == '\n');
        for (end = end < 0 ? letters.Count : end; end > start && IsBlank(letters[end - 1]); )
            end--;

        var whole = WidthOf(letters, start, end);
        var (first, best, longest) = (0f, (float?)null, maxWidth);
        for (var i = start; i < end; i++)
        {
            var second = whole - first - Advance(letters[i]);
            var longer = MathF.Max(first, second);
            if (i > start && IsBlank(letters[i]) && EndsSentence(letters[i - 1]))
                if (longer <= longest && MathF.Min(first, second) >= LEAST_SENTENCE * longer)
                    (best, longest) = (first, longer);
            first += Advance(letters[i]);
        }
        return best;
    }

    /// <summary>How many lines a paragraph takes, and whether the last of several is a stub. A split word counts as too many.</summary>
    private static (int Lines, bool EndsOnStub) Count(List<Letter> letters, int start, float maxWidth)
    {
        for (var lines = 1; ; lines++)
        {
            var (end, splits) = FindEnd(letters, start, maxWidth);
            if (splits)
                return (int.MaxValue, false);
            if (end == letters.Count || letters[end - 1].CodePoint == '\n')
                return (lines, lines > 1 && IsStub(letters, start, end, maxWidth));
            start = end;
        }
    }

    private static bool IsStub(List<Letter> letters, int start, int end, float maxWidth)
    {
        while (end > start && IsBlank(letters[end - 1]))
            end--;
        var isOneWord = letters.FindIndex(start, end - start, static letter => IsBlank(letter)) < 0;
        return isOneWord || WidthOf(letters, start, end) < STUB * maxWidth;
    }

    /// <summary>
    /// Where a line ends, given where it could: a word earlier if the last line would be one word, unless that leaves this line
    /// the shorter or cuts off the end of a sentence.
    /// </summary>
    private static int LeaveCompany(List<Letter> letters, int start, int end, float roomBelow)
    {
        var last = letters.FindIndex(end, static letter => IsBlank(letter));
        if (last < 0)
            last = letters.Count;
        if (
            last == end
            || letters[end - 1].CodePoint == '\n'
            || (last < letters.Count && letters[last].CodePoint != '\n')
        )
            return end;
        var word = end;
        while (word > start && IsBlank(letters[word - 1]))
            word--;
        if (word == start || EndsSentence(letters[word - 1]))
            return end;
        while (word > start && (!IsBlank(letters[word - 1]) || FollowsAmount(letters, word)))
            word--;
        return WidthOf(letters, start, word) >= WidthOf(letters, end, last) && WidthOf(letters, word, last) <= roomBelow
            ? word
            : end;
    }

    private static (int End, bool SplitsWord) FindEnd(List<Letter> letters, int start, float maxWidth)
    {
        var width = 0f;
        var (lastBreak, lastResort) = (start, start);
        for (var i = start; i < letters.Count; i++)
        {
            var letter = letters[i];
            if (letter.CodePoint == '\n')
                return (i + 1, false);
            width += Advance(letter);
            if (width > maxWidth && i > start && !IsBlank(letter))
                return lastBreak > start ? (lastBreak, false)
                    : lastResort > start ? (lastResort, false)
                    : (i, true);
            if (IsBlank(letter) && !FollowsAmount(letters, i + 1))
                lastBreak = i + 1;
            else if (IsBlank(letter) || (letter.CodePoint == '-' && i > start && !IsBlank(letters[i - 1])))
                lastResort = i + 1;
        }
        return (letters.Count, false);
    }

    /// <summary>Whether a word is counted by the number before it, as in "4 Axes", but not the small word of "from level 4 on".</summary>
    private static bool FollowsAmount(List<Letter> letters, int word)
    {
        if (word < 2 || letters[word - 1].CodePoint != ' ' || letters[word - 2].CodePoint is < '0' or > '9')
            return false;
        var end = word;
        while (end < letters.Count && Rune.IsLetter(new Rune(letters[end].CodePoint)))
            end++;
        return end > word && (end - word > SMALL_WORD || Rune.IsUpper(new Rune(letters[word].CodePoint)));
    }

    private void AddLine(List<Letter> letters, int start, int end, TextStyle style, float scale)
    {
        float pen = 0,
            width = 0,
            size = start == end ? style.Size * scale : 0;
        for (var i = start; i < end; i++)
        {
            pen += Advance(letters[i]) * scale;
            size = MathF.Max(size, letters[i].Size * scale);
            if (!IsBlank(letters[i]))
                width = pen;
        }
        var line = new Line(start, end, width, Size.Y, size * style.LineHeight, size);
        Lines.Add(line);
        Size = new Vector2(MathF.Max(Size.X, width), Size.Y + line.Height);
    }

    private static float WidthOf(List<Letter> letters, int start, int end)
    {
        var width = 0f;
        for (var i = start; i < end; i++)
            width += Advance(letters[i]);
        return width;
    }

    private static float Advance(in Letter letter) => letter.Glyph.Advance * letter.Size;

    private static bool EndsSentence(in Letter letter) => letter.CodePoint is '.' or '!' or '?' or '…';

    private static bool IsBlank(in Letter letter) => letter.CodePoint is ' ' or '\t' or '\n' or 0x200B;
}
