using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Events;

namespace Solmira.Resort.UI.Cells;

/// <param name="Text">Shown as it is, such as "x3"; empty for none.</param>
/// <param name="Alpha">Of the icon.</param>
/// <param name="EventItem">The event's token, for a badge on the corner.</param>
internal sealed record ItemViewParam(
    IItem? Item,
    string Text = "",
    Color? TextColor = null,
    float Alpha = 1,
    bool DisableBG = false,
    IItem? EventItem = null
)
{
    public Color Color { get; private set; } = TextColor ?? Color.White;

    /// <summary>For an amount that is asked for: whether the player has it, which the tag then shows in place of the colour.</summary>
    public bool? IsEnough { get; init; }

    public void SetColor(Color color) => Color = color;
}

/// <summary>One thing that the player gets, owns or pays, with any text below it.</summary>
internal sealed class ItemView : Cell
{
    private const string DEFAULT_QUANTITY = "x1";

    private static readonly Color s_lockedTint = Color.Hex(0x2034C4);

    private ParticleEmitter? m_itemParticle;

    public IItem? Item { get; private set; }
    public TooltipGenericShower? ToolTipItemShower => Face.Tooltip;
    public Image? EventIcon => Face.EventIcon;

    // Few cells ever sparkle, so the emitter is made for those that do.
    private ParticleEmitter Particle => m_itemParticle ??= Node.Spawn<ParticleEmitter>(Sparkles());

    public static Node Template(CellFace face) => face.Root.With(new ItemView { Face = face });

    public void Construct(IItem item, string text = "") => Construct(new ItemViewParam(item, text));

    public void Construct(ItemViewParam? param)
    {
        if (param?.Item is not { } item)
            return;
        Fill(m_assetService.GetItemSprite(item), param.Text, !param.DisableBG, item, param.IsEnough);
        Icon.Alpha = param.Alpha;
        if (param.IsEnough is null)
            HorizontalText.TextColor = param.Color;
        if (param.EventItem is not null && EventIcon is not null)
        {
            EventIcon.Sprite = m_assetService.GetItemSprite(param.EventItem);
            EventIcon.Node.SetActive(true);
        }
    }

    public void ConstructForProfileAvatarReward(ProfileAvatarReward reward) =>
        Fill(m_assetService.GetAvatarSprite(reward.Key), DEFAULT_QUANTITY, true, m_subjects.Avatar(reward.Key));

    /// <summary>Shows the building if there is one, or else the feature.</summary>
    public void ConstructForLootboxScreen(
        int quantity,
        IShopItem? shopItem,
        FeatureUnlockReward? feature,
        bool forceBgActive = false
    )
    {
        if (shopItem is not null)
        {
            var picture = m_assetService.GetBuildingSpriteByLevel(m_subjects.ModelKeyOf(shopItem), 1);
            Fill(picture, $"x{quantity:N0}", forceBgActive, m_subjects.Of(shopItem));
        }
        else if (feature is not null)
        {
            Fill(
                m_assetService.GetFeatureIconSprite(feature.FeatureKey, out _),
                $"x{quantity:N0}",
                forceBgActive,
                null
            );
            ToolTipItemShower?.SetInfo(feature);
        }
    }

    public void ConstructForLootboxScreen(IEventData eventData) =>
        Fill(m_assetService.GetEventIcon(), "", false, m_subjects.Event(eventData.Id));

    public void CheckForEventOutline() => m_eventOutline.Apply(Icon, Item);

    /// <summary>After filling it: whether only the shape of the item shows, with a padlock, as it cannot be had yet.</summary>
    public void ShowLock(bool isLocked)
    {
        Icon.Color = isLocked ? s_lockedTint : Color.White;
        if (!isLocked)
            return;
        (Icon.OwnLook.Grey, Icon.OwnLook.Black) = (0.45f, Theme.Night.Base);
        Face.Frame?.Sprite = Theme.Piece("item", Grade.Common);
        EventIcon?.Sprite = Art.Get("icons/lock");
        EventIcon?.Node.SetActive(true);
    }

    public void ActiveParticle() => Particle.Node.SetActive(true);

    public void DisableParticle() => m_itemParticle?.Node.SetActive(false);

    public void ResetParticle()
    {
        Particle.Clear();
        Particle.Play();
    }

    public void SetParticleColor(Color color) => Particle.StartColor = color;

    public void SetCardFace(bool isOnTheBack) => Icon.Node.SetActive(!isOnTheBack);

    private static Node Sparkles() =>
        new Node("Sparkles")
            .Pinned(Anchor.Center)
            .Hidden()
            .With(
                new ParticleEmitter
                {
                    Sprites = [Art.Get("effects/glint")],
                    Rate = 5,
                    Loop = true,
                    UnscaledTime = true,
                    Area = new Vector2(CellFace.USUAL_SIZE),
                    Speed = (5, 25),
                    EndScale = 0.2f,
                }
            );

    private void Fill(Sprite? icon, string text, bool isFramed, ITooltipSubject? subject, bool? isEnough = null)
    {
        Item = subject as IItem;
        Face.Show(icon, (Grade?)Item?.ItemRarity ?? Grade.Rare);
        if (isEnough is { } hasEnough)
            Face.WriteNeed(text, hasEnough);
        else
            Face.Write(text);
        Face.Frame?.Node.SetActive(isFramed);
        Icon.Alpha = 1;
        EventIcon?.Node.SetActive(false);
        if (subject is not null)
            ToolTipItemShower?.SetInfo(subject);
        CheckForEventOutline();
    }

    public sealed class Factory : TavishFactory<Node, ItemViewParam, ItemView>
    {
        protected override ItemView OnCreate(Node parent, ItemViewParam param)
        {
            var view = Container.Instantiate<ItemView>(Template(CellFace.Tile()), parent);
            view.Construct(param);
            return view;
        }
    }
}
