/*
 * Wraps a marked property or method of an object, through reflection, for a cell of the tester's
 * panel. Of finds and sorts the members; a cell then reads Value, or changes it through Value,
 * Enter or Nudge, and calls Invoke for a method. Typed and nudged numbers both pass through
 * SetNumber, which holds the rules for steps, limits and conversion.
 */
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Solmira.Common.Debugging;

/// <summary>One member of an object, as the tester's panel shows and changes it.</summary>
internal sealed partial class Option
{
    private readonly object m_owner;
    private readonly MemberInfo m_member;
    private readonly OptionAttribute m_about;

    private Option(object owner, MemberInfo member, OptionAttribute about) =>
        (m_owner, m_member, m_about) = (owner, member, about);

    public string Name => m_member.Name;
    public string Title => WordStart.Replace(Name, " ");
    public string Category => m_about.Category;
    public double Step => m_about.Step;

    /// <summary>Null for an operation.</summary>
    public Type? Type => Property?.PropertyType;
    public bool IsReadOnly => Property is { CanWrite: false };

    /// <summary>
    /// Only for a property, that is, while Type is not null.
    /// </summary>
    public object? Value
    {
        get => Property!.GetValue(m_owner);
        set => Property!.SetValue(m_owner, value);
    }

    private PropertyInfo? Property => m_member as PropertyInfo;

    /// <summary>
    /// Splits before a capital that follows a small letter, and before the last capital of a run if
    /// a small letter follows: "MaxHPValue" becomes "Max HP Value".
    /// </summary>
    [GeneratedRegex("(?<=[a-z])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])")]
    private static partial Regex WordStart { get; }

    public static IEnumerable<Option> Of(object owner) =>
        from member in owner.GetType().GetMembers()
        let about = member.GetCustomAttribute<OptionAttribute>()
        where about is not null
        orderby about.Category, about.Order, PlaceInClass(member)
        select new Option(owner, member, about);

    /// <summary>
    /// Only for a method. An exception arrives as it was thrown, not inside a
    /// TargetInvocationException.
    /// </summary>
    public void Invoke() => ((MethodInfo)m_member).Invoke(m_owner, BindingFlags.DoNotWrapExceptions, null, null, null);

    /// <summary>Changes the value to what has been typed. A text that is none of its type's values changes nothing.</summary>
    public void Enter(string text)
    {
        if (Type == typeof(string))
            Value = text;
        else if (double.TryParse(text, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number))
            SetNumber(number);
    }

    public void Nudge(int steps) => SetNumber(Convert.ToDouble(Value) + steps * Step);

    /// <summary>
    /// Tokens of properties and methods come from different tables and can't be compared. A getter
    /// is a method, so its token puts the property in its place among the methods.
    /// </summary>
    private static int PlaceInClass(MemberInfo member) =>
        (member as PropertyInfo)?.GetMethod?.MetadataToken ?? member.MetadataToken;

    private void SetNumber(double number)
    {
        // Snaps to multiples of the step, counted from 0: with a step of 5, a nudge up from 7
        // gives 12 and then 10. Clamping comes last, so a limit need not be a multiple. Min and
        // Max are 0 unless set, so a stepped option needs its limits.
        if (Step > 0)
            number = Math.Clamp(Math.Round(number / Step) * Step, m_about.Min, m_about.Max);
        // An int stops at its limits instead of overflowing. For other types, six decimals remove
        // the noise of binary fractions: 0.30000000000000004 is stored as 0.3.
        Value =
            Type == typeof(int)
                ? int.CreateSaturating(Math.Round(number))
                : Convert.ChangeType(Math.Round(number, 6), Type!, CultureInfo.InvariantCulture);
    }
}
