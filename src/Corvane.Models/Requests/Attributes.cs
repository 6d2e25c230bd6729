namespace Corvane.Models.Requests;

/// <summary>Reads the rules that derive attributes from a save.</summary>
public static class GetConfiguration
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes/configurations";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response(AttributeConfig[] Configurations) : CorvaneResponse;
}

/// <summary>Asks whether a timed attribute is still alive.</summary>
public static class HasTimedAttribute
{
    public sealed record Request(bool IsPlayerAtttr, string Name) : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes/timed/{name}";
        protected override Route Route => Route.Get(END_POINT, Name).Query("player", IsPlayerAtttr ? "true" : "false");
    }

    public sealed record Response(bool HasTimedAttribute) : CorvaneResponse;
}

/// <summary>Sets an attribute that lives for a number of seconds, or for good when that is 0.</summary>
public static class AddAttribute
{
    public sealed record Request(double Value, string AttributeKey, long TimedToLive) : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Sets several attributes.</summary>
public static class PutAttributeItems
{
    public sealed record Request(AttributeItem[] Attributes) : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes";
        protected override Route Route => Route.Put(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Adds to the player's own attributes.</summary>
public static class IncrementAttributeItems
{
    public sealed record Request(Dictionary<string, double> ToIncrement, bool CreateIfNotExist)
        : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes/increment";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(AttributeItem[] Attributes) : CorvaneResponse;
}

/// <summary>Adds to one of the few attributes that others may raise.</summary>
public static class IncrementOtherPlayerAttribute
{
    public enum ValidAttribute
    {
        LIKES_AMOUNT,
    }

    /// <summary>The name of each <see cref="ValidAttribute"/>, at its value.</summary>
    public static IReadOnlyList<string> AllowedAttrs { get; } = ["likes_amount"];

    public sealed record Request(string PlayerId, string AttributeName, double Amount, bool CreateIfNotExist)
        : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes/{attributeName}/increment/{playerId}";
        protected override Route Route => Route.Post(END_POINT, AttributeName, PlayerId);
    }

    public sealed record Response(AttributeItem? Attributes) : CorvaneResponse;
}

/// <summary>Reads the player's own attributes.</summary>
public static class GetAttributesByPlayer
{
    public sealed record Request(FilterExpression[]? Filters) : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes/player";
        protected override Route Route => Route.Get(END_POINT).Filtered(Filters);
    }

    public sealed record Response(AttributeItem[] Attributes) : CorvaneResponse;
}

/// <summary>Reads one attribute across players. Nothing calls this yet.</summary>
public static class GetByAttributeName
{
    public sealed record Request(string Name, FilterExpression[] Filters) : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes/{name}";
        protected override Route Route =>
            Route.Get(END_POINT, Name).Filtered(Filters ?? throw new ArgumentNullException(nameof(Filters)));
    }

    public sealed record Response(AttributeItem[] Attributes) : CorvaneResponse;
}

/// <summary>Reads the named attributes of several players.</summary>
public static class GetManyAttributesByPlayers
{
    public sealed record Request(List<string> PlayerIds, List<string> AttributeNames) : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes/multiple";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response(AttributeItem[] Attributes) : CorvaneResponse;
}

/// <summary>Deletes one attribute.</summary>
public static class DeleteAttributeItem
{
    public sealed record Request(bool IsPlayerAtttr, string AttrName) : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes/{attributeName}";
        protected override Route Route =>
            Route.Delete(END_POINT, AttrName).Query("player", IsPlayerAtttr ? "true" : "false");
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Deletes all of the player's attributes.</summary>
public static class DeletePlayerAttributes
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "attributes/player";
        protected override Route Route => Route.Delete(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

file static class FilterQuery
{
    /// <summary>The query names each filter's field and operator; the values travel only in the body.</summary>
    public static Route Filtered(this Route route, FilterExpression[]? filters)
    {
        foreach (var (i, filter) in (filters ?? []).Index())
        {
            route = route
                .Query($"filters[{i}].field", filter.Field)
                .Query($"filters[{i}].comparisonOperator", filter.ComparisonOperator);
        }
        return route;
    }
}
