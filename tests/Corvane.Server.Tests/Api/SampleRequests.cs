using System.Collections;

namespace Corvane.Server.Tests.Api;

/// <summary>Fills in any request by the names of its members.</summary>
/// <param name="things">What goes into a member whose name ends so, if its type fits; all others get something harmless.</param>
internal sealed class SampleRequests(params (string Name, object Value)[] things)
{
    /// <summary>One of each that the wire records know, whether the server has that operation or not.</summary>
    public IEnumerable<object> All =>
        from operation in typeof(Wire).Assembly.GetTypes()
        where operation.GetField("END_POINT") is not null
        select Make(operation);

    /// <summary>The verb and the path.</summary>
    public static string LineOf(object request) =>
        $"{Ask(request, nameof(GetTime.Request.GetHttpMethod))} /{Ask(request, nameof(GetTime.Request.GetEndPoint))}";

    public object Make(Type type, string name = "")
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        foreach (var thing in things)
            if (type.IsInstanceOfType(thing.Value) && name.EndsWith(thing.Name, StringComparison.OrdinalIgnoreCase))
                return thing.Value;
        return type switch
        {
            _ when type == typeof(string) => "a",
            _ when type == typeof(object) => "a",
            _ when type == typeof(int) || type == typeof(long) || type == typeof(double) => Convert.ChangeType(1, type),
            { IsValueType: true } => Activator.CreateInstance(type)!,
            { IsArray: true } => FillArray(Array.CreateInstance(type.GetElementType()!, 1), name),
            _ when type.IsAssignableTo(typeof(IEnumerable)) => FillCollection(Activator.CreateInstance(type)!, name),
            _ => MakeRecord(type),
        };
    }

    private static object? Ask(object request, string method) =>
        request.GetType().GetMethod(method)!.Invoke(request, []);

    private Array FillArray(Array array, string name)
    {
        array.SetValue(Make(array.GetType().GetElementType()!, name.TrimEnd('s')), 0);
        return array;
    }

    private object FillCollection(object collection, string name)
    {
        var element = Make(collection.GetType().GetGenericArguments()[^1], name.TrimEnd('s'));
        if (collection is IDictionary map)
            map["a"] = element;
        else
            ((IList)collection).Add(element);
        return collection;
    }

    private object MakeRecord(Type type)
    {
        var constructor = type.GetConstructors().MaxBy(one => one.GetParameters().Length)!;
        var parameters = constructor.GetParameters();
        if (parameters is not ([] or [{ Name: "player" }]))
            return constructor.Invoke([.. parameters.Select(one => Make(one.ParameterType, one.Name!))]);
        var record = Activator.CreateInstance(type)!;
        foreach (
            var member in type.GetProperties().Where(one => one.CanWrite && one.PropertyType.Namespace == "System")
        )
            member.SetValue(record, Make(member.PropertyType, member.Name));
        return record;
    }
}
