/*
 * Gathers helpers for text, numbers, lists, angles and placement, which keep no state between
 * calls. They stand mostly alone; GetPointAroundPosition is the exception, as it draws candidates
 * and lets ValidateSpawnPosition accept or refuse them. The caller owns the list of placed points
 * and passes it in again for each new point.
 */
namespace Solmira.Common.Core;

/// <summary>Small helpers that many features share.</summary>
public static partial class Extensions
{
    /// <summary>
    /// Bounds the search, which on a crowded circle might otherwise not end.
    /// </summary>
    private const int SPAWN_TRIES = 100;

    /// <summary>The English ordinal suffix alone; empty below 1.</summary>
    public static string GetOrdinalNumberString(int number) =>
        (number % 100, number % 10) switch
        {
            _ when number < 1 => "",
            (11 or 12 or 13, _) => "th",
            (_, 1) => "st",
            (_, 2) => "nd",
            (_, 3) => "rd",
            _ => "th",
        };

    /// <summary>How many percent a multiplier lies from 1, either way.</summary>
    public static int FormatToPercentage(float value) => Math.Abs(MathX.RoundToInt((value - 1) * 100));

    public static string ToSnakeCase(this string? text)
    {
        if (text is null)
        {
            Log.Error("[Extensions.ToSnakeCase]: cant convert null text to snake case");
            return "";
        }
        // "GameData" becomes "game_data" and "ABTest" becomes "a_b_test", as each capital after
        // the first character gets its own underscore. A single character is returned as it is, so
        // "A" stays a capital.
        return text.Length < 2
            ? text
            : string.Concat(
                text.Select((c, i) => i > 0 && char.IsUpper(c) ? $"_{char.ToLower(c)}" : $"{char.ToLower(c)}")
            );
    }

    /// <summary>Adds no "?" and escapes nothing.</summary>
    public static string AppendJQueryParam(this string url, string key, object value, bool isFirstParam = false) =>
        $"{url}{(isFirstParam ? "" : "&")}{key}={value}";

    public static void CopyToClipboard(this string text) => Runtime.Current.Host.Clipboard.Text = text;

    public static bool IsEven(this int number) => number % 2 == 0;

    /// <summary>
    /// Legs by Pythagoras: 3 and 5 give 4. A leg longer than the hypotenuse gives NaN.
    /// </summary>
    public static float RigthTringleLeg(float leg, float hypotenuse) => MathF.Sqrt(hypotenuse * hypotenuse - leg * leg);

    public static int CountLowerEqualThan(this IEnumerable<int> numbers, int value) => numbers.Count(n => n <= value);

    /// <summary>
    /// Null gives the default, but a list that is passed must hold at least one item.
    /// </summary>
    public static T? GetLast<T>(this IReadOnlyList<T>? list) => list is null ? default : list[^1];

    public static void Shuffle<T>(this IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            // Drawing from i onward leaves the places already filled alone, which keeps all orders
            // equally likely. The upper bound has to be exclusive, or the index could pass the
            // end.
            var other = Rng.Range(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>Turns the shorter way round.</summary>
    public static float AngleLerp(float start, float finish, float t)
    {
        // The remainder keeps its sign in C#, so 360 is added to bring the turn into 0 to 360.
        // From 350 to 10, -340 becomes 20; from 10 to 350, 340 becomes -20 below. The result is
        // not wrapped, so the first case ends at 370.
        var turn = ((finish - start) % 360 + 360) % 360;
        return start + MathX.Clamp01(t) * (turn > 180 ? turn - 360 : turn);
    }

    /// <summary>A free point on a circle, which is added to the placed ones; the centre if none is found.</summary>
    public static Vector2 GetPointAroundPosition(
        Vector2 position,
        float spawnRadius,
        float spawnSafeDistance,
        List<Vector2> placedPositions
    )
    {
        for (var i = 0; i < SPAWN_TRIES; i++)
        {
            // Normalizing moves the random point from inside the circle onto its rim.
            var candidate = position + Rng.InsideUnitCircle().Normalized() * spawnRadius;
            if (!ValidateSpawnPosition(candidate, spawnSafeDistance, placedPositions))
                continue;
            placedPositions.Add(candidate);
            return candidate;
        }
        // The centre is not added to the list, so later points do not keep clear of it.
        return position;
    }

    public static bool ValidateSpawnPosition(
        Vector2 position,
        float spawnSafeDistance,
        List<Vector2> placedPositions
    ) => placedPositions.TrueForAll(placed => Vector2.Distance(placed, position) >= spawnSafeDistance);

    public static Vector2 CenterOnWorld(this Node node) => node.ToWorld(node.Rect.Center);
}

/// <summary>Nothing calls this yet.</summary>
public static class BetweenExtensions
{
    public static bool IsBetween(this long value, long min, long max) => min <= value && value <= max;
}
