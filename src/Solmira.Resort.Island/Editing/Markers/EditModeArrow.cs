using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Editing.Markers;

/// <summary>The arrow that fills over a building while it is pressed, until it is lifted.</summary>
internal sealed class EditModeArrow : Component
{
    private const float DURATION_OFFSET = 0.4f;
    private const float FADE_OUT_DURATION = 0.25f;

    private static readonly Vector2 s_offset = new(0, 0.7f);

    internal required SpriteRenderer m_fill;
    internal required SpriteRenderer m_background;

    private Vector2 m_originalSize;
    private Tween? m_tween;

    public static Node Template()
    {
        var background = new SpriteRenderer { Sprite = Art.Get(EditAssets.ART + "hold") };
        var fill = new SpriteRenderer { Sprite = Art.Get(EditAssets.ART + "hold-fill"), IsCutToSize = true };
        return new Node(nameof(EditModeArrow))
            .With(new SortingGroup { SortingLayer = SortingLayers.OVER_ALL })
            .With(new EditModeArrow { m_fill = fill, m_background = background })
            .Add(
                new Node("Background").With(background),
                new Node("Fill") { LocalPosition = new(0, 0.12f) }.With(fill)
            );
    }

    public void Initialize() => (m_originalSize, m_fill.SortingOrder) = (m_fill.Size, 1);

    public void StartAnimation(BuildingView buildingView, float duration)
    {
        m_tween?.Kill();
        Node.Position = buildingView.CenterBuildingView() + s_offset;
        Node.SetActive(true);
        SetAlpha(1);
        Fill(0);
        m_tween = Tween
            .Value(0, 1, DURATION_OFFSET + duration, Fill)
            .For(this)
            .Ease(Ease.OutSine)
            .OnComplete(DoFadeOut);
    }

    public void DoFadeOut() =>
        m_tween = Tween.Value(1, 0, FADE_OUT_DURATION, SetAlpha).For(this).Ease(Ease.InSine).OnComplete(Hide);

    public void Hide() => Node.SetActive(false);

    public void CancelAndHide()
    {
        m_tween?.Kill();
        Hide();
    }

    private void Fill(float share) => m_fill.Size = m_originalSize * new Vector2(1, share);

    private void SetAlpha(float alpha) => m_fill.Alpha = m_background.Alpha = alpha;

    /// <summary>The one arrow of a scene, made at the first long press.</summary>
    internal sealed class Shared(AssetService assetService, TavishInstantiator instantiator)
    {
        public EditModeArrow? Arrow => field ??= Create();

        private EditModeArrow? Create()
        {
            if (assetService.GetEditModeArrow() is not { } template)
            {
                Log.Error("Edit Mode Arrow prefab not found");
                return null;
            }
            var arrow = instantiator.Instantiate<EditModeArrow>(template());
            arrow.Initialize();
            return arrow;
        }
    }
}
