namespace Solmira.Campaign.Battle.Rounds;

/// <summary>The scenery around the board, which follows the campaign across the island.</summary>
internal sealed class ArenaView : Component
{
    private const int SORTING_ORDER = -1000;

    internal required SpriteRenderer m_scenery;

    public static Node Template() =>
        new Node("Arena")
            .Add(
                new Node("Scenery") { LocalScale = BattleSpace.ArtScale }
                    .With(new SpriteRenderer { SortingOrder = SORTING_ORDER })
                    .Out(out SpriteRenderer scenery)
            )
            .With(
                new BoxCollider(BattleSpace.View * 2),
                new BackgroundRaycaster(),
                new ArenaView { m_scenery = scenery }
            );

    protected override void OnCreate()
    {
        Listen<OnRoundStartedSignal>(signal => m_scenery.Sprite = Art.Get(ArenaOf(signal.BattleInfo.StageLevel)));
        Listen<OnScreenAfterShowSignal>(signal =>
        {
            // Drawing a whole screen of scenery behind the map would be wasted.
            if (signal.Screen is ICoversArena)
                m_scenery.Sprite = null;
        });
    }

    private static string ArenaOf(string stageKey) =>
        stageKey switch
        {
            "stage_fp_03" or "stage_fp_04" => "arenas/grove",
            "stage_fp_05" => "arenas/bridge",
            "stage_fp_06" or "stage_fp_07" or "stage_fp_08" => "arenas/ruins",
            "stage_fp_09" or "stage_fp_10" => "arenas/volcano",
            _ => "arenas/shore",
        };
}
