namespace Solmira.Resort.World.Cameras;

/// <summary>A screen that shows the ruins through their own camera, in place of the map.</summary>
internal interface IHasOwnCamera;
