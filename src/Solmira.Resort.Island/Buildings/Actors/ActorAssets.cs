using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Loading;

namespace Solmira.Resort.Buildings.Actors;

/// <summary>The residents' portraits, which are cut from their rigs, and the guests' thought balloon.</summary>
internal static class ActorAssets
{
    private const string ROOT = AssetService.ROOT;
    private const string BALLOON = "Actors/3D/CharacterBalloon.prefab";

    public static void Register(AssetCatalogue catalogue)
    {
        catalogue.Map(ROOT + "actors/{0}/hud[{0}_hud_icon]", key => RigOf(key)?.GetPortrait(Portrait.Head));
        catalogue.Map(ROOT + "actors/{0}/miniature[{0}_icon]", key => RigOf(key)?.GetPortrait(Portrait.Bust));
        catalogue.AddTemplate(ROOT + BALLOON, CharacterBalloon.Template);
        foreach (var key in Rigs.Keys.Where(ResortArt.Holds).Select(Path.GetFileName))
            catalogue.AddTemplate(
                $"{ROOT}actors/{key}/prefabs/{key}_dialog.prefab",
                () => ActorUiView.Template(RigOf(key!)!)
            );
    }

    /// <summary>Where the trading post keeps a visitor's figure.</summary>
    public static string VisitorPath(string id) => $"Actors/3D/TradingPostActor_{id}.prefab";

    private static Rig? RigOf(string actorKey) => Rigs.Find(ResortArt.FOLDER + actorKey);

    extension(AssetService assets)
    {
        public Sprite? GetActorHud(string actorKey) => assets.GetSprite($"actors/{actorKey}/hud[{actorKey}_hud_icon]");

        public Sprite? GetActorMiniature(string actorKey) =>
            assets.GetSprite($"actors/{actorKey}/miniature[{actorKey}_icon]");

        public Func<Node>? GetTradingPostVisitor(string visitorID) => assets.GetTemplate(VisitorPath(visitorID));

        public Func<Node>? GetCharacterBalloon() => assets.GetTemplate(BALLOON);
    }
}
