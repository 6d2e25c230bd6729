using System.Reflection;

namespace Solmira.Common.Core;

/// <summary>The projects that the game is made of, for whatever looks through all of its types.</summary>
public static class GameAssemblies
{
    // By name, since this project references none of the others.
    private static readonly string[] s_names =
    [
        "Solmira.Common",
        "Solmira.Campaign",
        "Solmira.Resort.Base",
        "Solmira.Resort.Island",
        "Solmira.Resort",
        "Solmira.Game",
    ];

    public static IEnumerable<Type> Types => s_names.SelectMany(name => Assembly.Load(name).GetTypes());
}
