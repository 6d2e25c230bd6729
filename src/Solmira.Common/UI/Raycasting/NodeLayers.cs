namespace Solmira.Common.UI.Raycasting;

/// <summary>The values of <see cref="Node.Layer"/> that decide what can be touched during a tutorial.</summary>
public static class NodeLayers
{
    public const string TUTORIAL = "Tutorial";
    public const string TUTORIAL_UI = "TutorialUI";
    public const string TUTORIAL_WORLD = "TutorialWorld";
    public const string GROUND = "Ground";
}
