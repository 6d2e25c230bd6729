using Solmira.Common.Core.Audio;

namespace Solmira.Common.UI.Feedback;

/// <summary>A short message, with or without an icon, that rises and fades by itself.</summary>
internal sealed partial class FloatingText : Component
{
    private const float POP_SECONDS = 0.22f;
    private const float FADE_SHARE = 0.3f;
    private const float SUM_SECONDS = 0.5f;
    private const float DISMISSAL_SECONDS = 0.15f;

    /// <summary>A notice that is younger belongs to the click that has opened a screen.</summary>
    private const float FRESH_SECONDS = 0.5f;

    internal required LinearLayout m_layoutGroup;
    internal required CanvasGroup m_canvasGroup;
    internal required Canvas m_canvas;
    internal required Node m_plate;

    [Inject(ScreenModuleInstaller.CANVAS_ROOT)]
    private readonly Node m_canvasObject = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    private FloatingMotion m_motion = FloatingMotion.Message;
    private Vector2 m_origin;
    private Vector2 m_place;
    private object? m_sumOf;
    private FontStyleType m_fontStyle;
    private float m_amount;
    private bool m_isUnscaled;
    private float m_movedSeconds;
    private float m_realSeconds;
    private float m_dismissalLeft;

    /// <summary>How long it stays even though the player goes on.</summary>
    private float m_patience;
    private bool m_isOutpaced;
    private string? m_topic;

    /// <summary>Whether the player has pressed something else since it came up.</summary>
    private bool IsOutpaced =>
        m_isOutpaced || (m_realSeconds > 0 && (Pointer.WentDown || Keyboard.WentDown(Key.Escape)));

    public required Label TextComponent { get; init; }
    public required Image ItemIcon { get; init; }

    /// <summary>Fills the text and starts its motion. A combat number keeps clear of the <paramref name="others"/>.</summary>
    public void Constructor(Data data, List<FloatingText>? others = null)
    {
        var preset = m_assetService.GetFontPreset(data.FontStyle);
        var style = preset?.Style ?? TextComponent.Style;
        TextComponent.Style = style with
        {
            Size = data.FontSize,
            Color = data.FontColor ?? style.Color,
            Outline = data.HasPlate ? Theme.Ink : style.Outline,
        };
        TextComponent.Text = data.Item is null ? data.Text : $"{data.Text} {data.Item.Name}";
        ItemIcon.Sprite = data.Item is null ? data.Icon : m_assetService.GetItemSprite(data.Item);
        ItemIcon.Node.Sized(data.FontSize * 1.1f).SetActive(ItemIcon.Sprite is not null);
        m_plate.SetActive(data.HasPlate);
        m_layoutGroup.IsReversed = data.ReverseArrangement;
        Node.Name = data.FontStyle + "FloatingText";
        Node.MoveToFront();
        m_canvas.OverrideSorting = data.WorldLayer is not null;
        m_canvas.SortingLayer = data.WorldLayer ?? m_canvas.SortingLayer;

        m_motion =
            data.Motion
            ?? (data.HasPlate ? FloatingMotion.ToRead(TextComponent.Text) : preset?.Motion ?? FloatingMotion.Message);
        m_patience = data.Motion is null ? FloatingMotion.Notice.Seconds : m_motion.Seconds;
        m_subject = data.FindsPlace ? data.Subject ?? m_freeSpots.FindClicked() : null;
        Measure();
        this.KillTweens();
        m_home = data.IsWorldPosition ? WorldToCanvas(data.Position) : null;
        m_origin = data.FindsPlace ? FindClearing() : m_home ?? data.Position;
        if (others is not null && data.FontStyle >= FontStyleType.Block)
            m_origin = FindRoom(m_origin, others, data.Fighters);
        (m_isUnscaled, m_movedSeconds, m_realSeconds) = (data.UnscaledTime, 0, 0);
        (m_dismissalLeft, m_isOutpaced) = (float.PositiveInfinity, false);
        (m_sumOf, m_fontStyle, m_amount, m_topic) = (data.SumOf, data.FontStyle, data.Amount, data.Topic);
        Pose();
        if (data.FindsPlace)
            StartRoutine(LookAgain());
    }

    /// <summary>Where a point of the world is seen, from the canvas's centre.</summary>
    public Vector2 WorldToCanvas(Vector2 position) =>
        (Camera.Main!.WorldToViewport(position) - new Vector2(0.5f)) * m_canvasObject.Size;

    private Rect WorldToCanvas(Rect area) => Rect.Between(WorldToCanvas(area.Min), WorldToCanvas(area.Max));

    // A fight shows dozens of these a second, so they move themselves rather than making tweens.
    protected override void OnUpdate()
    {
        m_isOutpaced = IsOutpaced;
        m_movedSeconds += m_isUnscaled ? Time.UnscaledDelta : Time.Delta;

        // It always fades in real time, or it would hang over the pause menu and over an ultimate.
        m_realSeconds += Time.UnscaledDelta;
        m_dismissalLeft -= Time.UnscaledDelta;
        if (m_isOutpaced && m_realSeconds > m_patience)
            Dismiss();
        Pose();
        Node.SetActive(m_realSeconds < m_motion.Seconds && m_dismissalLeft > 0);
    }

    private void Dismiss() => m_dismissalLeft = MathF.Min(m_dismissalLeft, DISMISSAL_SECONDS);

    /// <summary>Takes another number in, if this one is of the same sum and came up just now.</summary>
    private bool TryAdd(Data data)
    {
        var isSameSum = data.SumOf == m_sumOf && data.FontStyle == m_fontStyle;
        if (!isSameSum || !Node.IsActiveSelf || m_realSeconds > SUM_SECONDS)
            return false;
        m_amount += data.Amount;
        if (data.Amount != 0)
            TextComponent.Text = $"{m_amount:N0}";
        Measure();
        return true;
    }

    /// <summary>Keeps a text that has just come up in its place, rather than have a copy of it pop up elsewhere.</summary>
    private bool TryRepeat(Data data)
    {
        if (!Node.IsActiveSelf || TextComponent.Text != data.Text || m_realSeconds > FRESH_SECONDS)
            return false;
        m_realSeconds = m_movedSeconds = POP_SECONDS / 2;
        (m_dismissalLeft, m_isOutpaced) = (float.PositiveInfinity, false);
        return true;
    }

    private bool IsReplacedBy(Data data) =>
        (data.ReplacesRepeat && TextComponent.Text == data.Text) || (m_topic is not null && m_topic == data.Topic);

    private void Pose()
    {
        var pop = Ease.OutBack.Evaluate(MathX.Clamp01(m_movedSeconds / POP_SECONDS));
        var rise = Ease.OutQuad.Evaluate(MathX.Clamp01(m_movedSeconds / m_motion.Seconds));
        var fade = MathX.InverseLerp(1 - FADE_SHARE, 1, m_realSeconds / m_motion.Seconds);
        Node.AnchoredPosition = m_place = m_origin + m_motion.Rise * rise;
        Node.LocalScale = new Vector2(m_motion.Scale * float.Lerp(m_motion.StartScale, 1, pop));
        m_canvasGroup.Alpha = (1 - Ease.InQuad.Evaluate(fade)) * MathX.Clamp01(m_dismissalLeft / DISMISSAL_SECONDS);
    }

    /// <param name="Text">The message, localised already.</param>
    /// <param name="Position">In the world, or else from the canvas's centre. Without one it is a notice, which finds its own.</param>
    public sealed record Data(string Text, Vector2 Position = default, bool IsWorldPosition = false)
    {
        public FontStyleType FontStyle { get; init; } = FontStyleType.DarkBrown;
        public Color? FontColor { get; init; }
        public float FontSize { get; init; } = 60;
        public Sprite? Icon { get; init; }

        /// <summary>How it moves, if not as its style does.</summary>
        public FloatingMotion? Motion { get; init; }

        /// <summary>Whether it moves in real time, however slow the game is.</summary>
        public bool UnscaledTime { get; init; } = true;

        /// <summary>Draws it on a layer of the world, so that it covers no part of the interface.</summary>
        public string? WorldLayer { get; init; }

        /// <summary>Puts a dark plate behind it, for a sentence over a busy picture.</summary>
        public bool HasPlate { get; init; } = !IsWorldPosition && Position == default;
        public bool FindsPlace => Fighters is null && (IsWorldPosition || (HasPlate && Position == default));

        /// <summary>Of several texts that share one, only the latest stays.</summary>
        public string? Topic { get; init; }

        /// <summary>What a notice speaks of, on the screen, and so must not cover.</summary>
        public Rect? Subject { get; init; }

        /// <summary>Whom a combat number leaves in sight, first whom it is about. They are read at once, and not kept.</summary>
        public List<FighterSight>? Fighters { get; init; }

        /// <summary>Whom the number is about. Those of one style that come up at almost the same time are added up to one.</summary>
        public object? SumOf { get; init; }
        public float Amount { get; init; }

        /// <summary>Takes the place of a text with the same words that is still showing.</summary>
        public bool ReplacesRepeat { get; init; } = !IsWorldPosition && Position == default;

        /// <summary>Adds the item's name to the text, and shows its icon in place of <see cref="Icon"/>.</summary>
        public IItem? Item { get; init; }

        /// <summary>Puts the icon on the other side of the text.</summary>
        public bool ReverseArrangement { get; init; }
    }

    /// <summary>Makes a text of its own, outside the pool.</summary>
    public sealed class Factory([Inject(FloatingTextInstaller.CANVAS)] Node canvas) : Factory<Data, FloatingText>
    {
        public override FloatingText Create(Data data) => Create(data, null);

        public FloatingText Create(Data data, List<FloatingText>? others)
        {
            var text = Container.Instantiate<FloatingText>(Template(), canvas);
            text.Constructor(data, others);
            return text;
        }
    }

    /// <summary>Shows floating texts, reusing those that have faded.</summary>
    public sealed class PoolManager
    {
        private static readonly AudioEvent s_refusal = new("play_ui_refuse");

        private readonly Factory m_floatingTextFactory;
        private readonly AudioManager m_audio;
        private readonly List<FloatingText> m_floatingTexts = [];

        public PoolManager(Factory floatingTextFactory, AudioManager audio, SignalBus signalBus)
        {
            (m_floatingTextFactory, m_audio) = (floatingTextFactory, audio);
            signalBus.Subscribe<OnScreenLeftSignal>(ClearNotices);
            signalBus.Subscribe<OnScreenBeforeShowSignal>(signal =>
            {
                if (signal.Screen is not IPointerTip)
                    ClearNotices(FRESH_SECONDS);
            });
        }

        /// <summary>Whether a sentence is showing.</summary>
        public bool HasNotice =>
            m_floatingTexts.Exists(static text => text.Node.IsActiveSelf && text.m_plate.IsActiveSelf);

        /// <summary>Takes away the sentences that are still showing.</summary>
        public void ClearNotices() => ClearNotices(0);

        private void ClearNotices(float olderThan)
        {
            foreach (var text in m_floatingTexts)
                if (text.m_plate.IsActiveSelf && (text.m_realSeconds >= olderThan || text.IsOutpaced))
                    text.Dismiss();
        }

        /// <summary>Says why something that the player has asked for cannot be, in place of what was said to the last such wish.</summary>
        public void Refuse(Data data)
        {
            m_audio.PostEvent(s_refusal);
            Create(data with { Topic = nameof(Refuse) });
        }

        public void Create(Data data)
        {
            if (data.SumOf is not null)
                foreach (var text in m_floatingTexts)
                    if (text.TryAdd(data))
                        return;
            if (data.ReplacesRepeat && m_floatingTexts.Exists(text => text.TryRepeat(data)))
                return;
            foreach (var text in m_floatingTexts)
                if (text.IsReplacedBy(data))
                    text.Node.SetActive(false);
            if (m_floatingTexts.Find(static text => !text.Node.IsActiveSelf) is not { } idle)
            {
                m_floatingTexts.Add(m_floatingTextFactory.Create(data, m_floatingTexts));
                return;
            }
            idle.Node.SetActive(true);
            idle.Constructor(data, m_floatingTexts);
        }
    }
}
