using Solmira.Common.Core.Audio;

namespace Solmira.Campaign.Battle.Views;

/// <summary>Describes an effect view, and makes its template.</summary>
internal sealed record VFXRecipe(params VFXPiece[] Pieces)
{
    /// <summary>A lasting view's shapes live this long: half before its timeline waits, and half once it is hidden.</summary>
    public const float LASTING_SECONDS = 0.5f;

    public FloatTextFeedbackType Number { get; init; }
    public ParentType Parent { get; init; }
    public bool IsLasting { get; init; }

    /// <summary>Grows with the figure that it is shown on.</summary>
    public bool FitsUnit { get; init; }

    /// <summary>Is placed from the middle of the board, whichever cell it is shown on.</summary>
    public bool CoversBoard { get; init; }

    /// <summary>The seconds that a hurried showing leaves out.</summary>
    public float WindUp { get; init; }

    public float Duration => Pieces.Select(piece => piece.End).DefaultIfEmpty().Max();

    public Node Template(string key)
    {
        var timeline = new TimelinePlayer(Duration);
        var art = new Node("Art") { LocalScale = BattleSpace.ArtScale };
        foreach (var piece in Pieces)
            piece.AddTo(art, timeline);
        if (IsLasting)
            timeline.PauseAt(LASTING_SECONDS / 2);
        if (CoversBoard)
            art.With(new BoardAnchor());

        var view = new VFXView
        {
            m_canShowFloatText = Number != FloatTextFeedbackType.None,
            m_feedbackType = Number,
            m_canShowVFX = Pieces.Length > 0,
            m_isLoop = IsLasting,
            m_parentType = Parent,
            m_fitsUnit = FitsUnit,
            m_windUp = WindUp,
            m_sound = new AudioEvent($"play_fight_{key}"),
        };
        var root = new Node($"{key}VFX").Add(art).With(timeline, view).Hidden();
        view.GetParticles();
        return root;
    }

    private sealed class BoardAnchor : Component
    {
        protected override void OnEnable() => Node.Position = BattleSpace.BoardCenter;
    }
}
