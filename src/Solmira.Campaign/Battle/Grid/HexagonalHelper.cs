namespace Solmira.Campaign.Battle.Grid;

/// <summary>Hex arithmetic. A squiggly index is a column and a row, with odd rows shifted half a cell to the right.</summary>
internal static class HexagonalHelper
{
    public static Int2 SquigglyToAxial(Int2 index) => new(index.X - (index.Y >> 1), index.Y);

    public static Int2 AxialToSquiggly(Int2 axial) => new(axial.X + (axial.Y >> 1), axial.Y);

    /// <summary>The steps between two cells, both in axial coordinates.</summary>
    public static int ManhattanDistance(Int2 a, Int2 b)
    {
        var (q, r) = a - b;
        return (Math.Abs(q) + Math.Abs(r) + Math.Abs(q + r)) / 2;
    }

    /// <summary>The cell nearest to a point, both in axial coordinates.</summary>
    public static Int2 AxialRound(float q, float r)
    {
        double s = -q - r;
        var (wholeQ, wholeR, wholeS) = (Math.Round(q), Math.Round(r), Math.Round(s));
        var (errorQ, errorR, errorS) = (Math.Abs(wholeQ - q), Math.Abs(wholeR - r), Math.Abs(wholeS - s));
        if (errorQ > errorR && errorQ > errorS)
            wholeQ = -wholeR - wholeS;
        else if (errorR > errorS)
            wholeR = -wholeQ - wholeS;
        return new Int2((int)wholeQ, (int)wholeR);
    }
}
