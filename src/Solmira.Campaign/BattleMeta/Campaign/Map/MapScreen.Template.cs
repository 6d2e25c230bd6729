using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Map;

internal sealed partial class MapScreen
{
    private static readonly Color s_sea = Color.Hex(0x1793D6);

    public static Node Template()
    {
        var contents = new CanvasGroup();
        var screen = Kit.Screen(
            new Node("Sea").With(new Image { Color = s_sea }).Fill(-2),
            Kit.Scroll(Axis.Horizontal, out var scroll, MapContainer.Template(out var map), hasScrollbar: false).Fill(),
            NamePlate(out var avatar, out var name).Anchored(Anchor.TopLeft, Theme.MARGIN, CampaignKit.TOP),
            Kit.Counter("battle-coin", out var coins).Named("Coins").AtLeast(290).Anchored(Anchor.TopRight, 160, 30),
            Kit.IconButton(ButtonStyle.Secondary, "gear", out var settings)
                .Named("Settings")
                .Anchored(Anchor.TopRight, Theme.MARGIN, CampaignKit.TOP),
            Kit.Row(
                    Tile("Resort", Kit.Icon("resort", 96), out var resort, ButtonStyle.Primary)
                        .Add(Kit.Alert().Drifting(0, 8, 0.5f).Out(out var resortCall))
                        .With(new TooltipGenericShower { ShowsOnHover = true })
                        .Out(out TooltipGenericShower resortTip)
                        .Entering(0),
                    Tile("Heroes", Kit.Icon("cards", 96), out var heroes)
                        .Add(CampaignKit.UpgradeMark().Out(out var mark))
                        .Entering(1)
                )
                .Named("Menu")
                .Gap(10)
                .Anchored(Anchor.BottomLeft, Theme.MARGIN, 16)
                .With(new HiddenDuringTalk()),
            StagePanel.Template(out var panel).Anchored(Anchor.Right, 16).SlidingIn(520, 0).With(new HiddenDuringTalk())
        );
        var curtain = Kit.Scrim().Tinted(Theme.Ink).Fill(-400).Named("Curtain");
        return new MapScreen
        {
            m_scrollRect = scroll,
            m_currentMap = map,
            m_stagePanel = panel,
            m_contents = contents,
            m_curtain = curtain,
            m_softCurrencyText = coins,
            m_characterUpgradeAvailable = mark,
            m_resortCall = resortCall,
            m_resortTip = resortTip,
            m_playerName = name,
            m_avatar = avatar,
            ResortButton = resort,
            HeroesButton = heroes,
            SettingsButton = settings,
        }.On(Kit.Screen(screen.Named("Contents").With(contents), curtain));
    }

    /// <summary>
    /// Open sea at both ends, so that no stage comes to rest at the window's edge or under the panel, nor in a wide window
    /// above the menu.
    /// </summary>
    private static Edges Offing(float width) =>
        new(Left: 140 + MathF.Max(0, width - Canvas.DesignSize.X) * 0.4f, Right: 280);

    private static Node Tile(string name, Node picture, out Button button, ButtonStyle style = ButtonStyle.Secondary) =>
        Kit.TileButton(style, picture, $"map.{name.ToLowerInvariant()}", out button).Named(name);

    private static Node NamePlate(out Image avatar, out TextField name)
    {
        var field = Kit.Field(out name).Named("PlayerName").Sized(400, 72).AlignedSelf(Align.Center);
        field.Get<Image>().Sprite = null;
        field.Get<Image>().Color = Color.Clear;
        name.SelectsAllOnFocus = true;
        name.Label.Style = Theme.Caption;
        name.Caret.Color = Color.White;
        name.Selection.Color = Theme.Secondary.Base;
        var pencil = Kit.Tappable(out var edit, Kit.Icon("pencil", 40)).Anchored(Anchor.Right, 20);
        edit.Clicked += name.Focus;
        return Kit.Row(Kit.Pill().Fill(new Edges(40, 16, 0, 16)), Kit.Avatar(out avatar), field, pencil)
            .Named("NamePlate")
            .Gap(0)
            .Padded(new Edges(Right: 56));
    }
}
