namespace Solmira.Lab.Gallery.Sections;

/// <summary>Every piece of the interface kit, on sheets.</summary>
internal sealed class KitPages : IGallerySection
{
    private static readonly Dictionary<string, string> s_texts = new[]
    {
        "Victory!",
        "The cove is safe again.",
        "Collect",
        "Play",
        "Heroes",
        "Spells",
        "Rewards",
        "Give up",
        "Upgrade",
        "Settings",
        "Music",
        "Sounds",
        "Volume",
        "Your name",
        "Shop",
        "Guild",
        "Resort",
        "Ready!",
    }.ToDictionary(text => text.ToLowerInvariant().Replace(' ', '_'));

    public IEnumerable<GalleryPage> Pages() =>
        [
            Sheet("kit/pieces", Pieces, game => game.Press("pressed")),
            Sheet("kit/controls", Controls, game => game.Tap("Dropdown")),
            Sheet("kit/typing", Controls, Type),
        ];

    private static GalleryPage Sheet(string name, Func<Node> sheet, Action<GameDriver> pose) =>
        GalleryPage.Scene(
            name,
            scene =>
            {
                scene.Container.Resolve<I18N>().Set(s_texts, s_texts);
                var paper = new Node().With(new Image { Color = Color.Hex(0x51478F) }).Fill();
                scene.Add(Stage.Camera(), Stage.Canvas().Add(paper, sheet()));
            },
            game =>
            {
                pose(game);
                game.Find<ProgressBar>().Value = 0.45f;
                game.Step(10);
            }
        );

    private static void Type(GameDriver game)
    {
        game.Tap("name");
        game.Type("Wanderer <b>of the long and winding road");
        game.Key(Key.Left, KeyModifiers.Shift);
        game.Key(Key.Left, KeyModifiers.Shift);
    }

    private static Node Pieces() =>
        Kit.Column(
                Kit.Row(Victory().Wide(640), Kit.Column(Buttons(), Cards()).Flex()).Gap(40),
                Kit.Row(Bars().Flex(), Skills().Flex())
            )
            .Wide(1872)
            .Anchored(Anchor.Center);

    private static Node Victory()
    {
        var dialog = Kit.Dialog(
            Kit.Title("Victory!"),
            Kit.Marks(3, out var stars, 116),
            Kit.Body("The cove is safe again."),
            Kit.Inset(
                Kit.Row(
                    Item("coins", "350", Grade.Legendary),
                    Item("gem", "5", Grade.Epic),
                    Item("fire", "New", Grade.Rare)
                )
            ),
            Kit.Button(ButtonStyle.Primary, "Collect", out _).Wide(308),
            Kit.CloseButton(out _)
        );
        stars.Value = 2;
        return dialog;
    }

    private static Node Buttons() =>
        Section(
            "Buttons",
            Kit.Row(
                    Kit.Button(ButtonStyle.Primary, "Play", out _).Flex(),
                    Kit.Button(ButtonStyle.Primary, "Play", out _).Named("pressed").Flex(),
                    Kit.Button(ButtonStyle.Secondary, "Heroes", out _).Flex(),
                    Kit.Button(ButtonStyle.Danger, "Give up", out _).Flex(),
                    Kit.Button(ButtonStyle.Primary, "Upgrade", out _)
                        .Set<Button>(button => button.Interactable = false)
                        .Flex()
                )
                .Gap(12),
            Kit.Row(
                Kit.Tabs(out _, "Heroes", "Spells", "Rewards")
                    .Set<ToggleGroup>(tabs => tabs.Toggles[2].Node.Add(Kit.Badge(out _).Saying("2"))),
                Kit.Spacer(),
                Kit.Counter("coin", out _).Saying("1,250")
            )
        );

    private static Node Cards() =>
        Section(
            "Hero cards",
            Kit.Row([.. new[] { "Glof", "Fenna", "Pemba", "Skulk", "Arcila" }.Select(Card)]).Gap(48).Padded(0, 24)
        );

    private static Node Bars() =>
        Section(
            "Bars and tokens",
            Kit.Grid(
                    2,
                    Bar("skull", ButtonStyle.Danger, 0.8f),
                    Bar("heart", ButtonStyle.Primary, 0.8f),
                    Bar("energy", ButtonStyle.Reward, 0.6f),
                    Bar("shield", ButtonStyle.Secondary, 0.4f)
                )
                .Aligned(Align.Stretch)
                .Stretched(),
            Kit.Row([
                .. "star star-empty rarity heart heart-empty coin mana gem lock"
                    .Split(' ')
                    .Select(icon => Kit.Icon(icon, 76)),
            ])
        );

    private static Node Skills() =>
        Section(
            "Skills",
            Kit.Bubble(
                    Kit.Verbatim(Theme.Subheading, "Mend").Tinted(Theme.Primary.Shade),
                    Kit.Verbatim(Theme.Note, "Heals one ally for <color=#2F9438><b>120</b></color> and cures poison."),
                    Kit.BubbleArrow()
                )
                .Aligned(Align.Start),
            Kit.Row(
                    Skill(ButtonStyle.Secondary, "fire"),
                    Skill(ButtonStyle.Primary, "heal"),
                    Skill(ButtonStyle.Magic, "energy"),
                    Skill(ButtonStyle.Danger, "shield"),
                    Skill(ButtonStyle.Stone, "lock")
                )
                .Padded(new Edges(Top: 10))
        );

    private static Node Controls() =>
        Kit.Screen(
            Kit.Row(Settings(), List()).Gap(60),
            Kit.Row(
                    Avatar("glof"),
                    Kit.Pill(Kit.Verbatim(Theme.Caption, "Wanderer")),
                    Kit.Spacer(),
                    Kit.Counter("coin", out _, Kit.IconButton(ButtonStyle.Primary, "plus", out _, 68)).Saying("1,250"),
                    Kit.IconButton(ButtonStyle.Secondary, "gear", out _)
                )
                .Docked(Anchor.Top, Theme.MARGIN),
            Kit.Row(
                    Kit.TileButton(ButtonStyle.Secondary, Kit.Icon("chest", 96), "Shop", out _),
                    Kit.TileButton(ButtonStyle.Secondary, Kit.Icon("guild", 96), "Guild", out _),
                    Kit.TileButton(ButtonStyle.Reward, Kit.Icon("resort", 112), "Resort", out _),
                    Kit.Spacer(),
                    Kit.Button(ButtonStyle.Reward, out _, Kit.Icon("coin", 56), Kit.Verbatim(Theme.Number, "300")),
                    Kit.MainButton(ButtonStyle.Primary, "Ready!", out _)
                )
                .Docked(Anchor.Bottom, Theme.MARGIN)
        );

    private static Node Settings() =>
        Kit.Dialog(
            Kit.Title("Settings", ButtonStyle.Secondary),
            Kit.Row(
                Kit.Body("Music"),
                Kit.Toggle(out _).Set<Toggle>(toggle => toggle.IsOn = true),
                Kit.Spacer(),
                Kit.Body("Sounds"),
                Kit.Toggle(out _)
            ),
            Kit.Row(Kit.Field(out _, "Your name").Flex(), Kit.Field(out _).Named("name").Flex()),
            Kit.Divider(),
            Kit.Row(
                Kit.Dropdown(out _)
                    .Set<Dropdown>(dropdown => dropdown.Options = ["All", "Common", "Rare", "Legendary"]),
                Kit.Bar(ButtonStyle.Secondary, out _, 44, Kit.Verbatim(Theme.Small, "9 / 20")).Flex()
            ),
            Kit.Framed(Kit.Backdrop("stages/stage_fp_04")).Tall(150).Stretched(),
            Kit.CloseButton(out _)
        );

    private static Node List() =>
        Kit.Dialog(
                Kit.Heading("Rewards"),
                Kit.Scroll(
                        Axis.Vertical,
                        out _,
                        Kit.Column([.. Enumerable.Range(1, 8).Select(Entry)]).Gap(Theme.SMALL_GAP)
                    )
                    .Flex()
            )
            .Sized(820, 700);

    private static Node Entry(int day) =>
        Kit.Entry(
            Item("chest", $"x{day}", (Grade)(day % 5 + 1)).Scaled(0.8f),
            Kit.Verbatim(Theme.Note, "Win three fights in a row without losing a single hero.").LeftAligned().Flex(),
            Kit.SmallButton(ButtonStyle.Primary, "Collect", out _)
        );

    private static Node Section(string title, params ReadOnlySpan<Node> content) =>
        Kit.Column([Kit.Verbatim(Theme.HeadingOnDark, title).AlignedSelf(Align.Start), .. content])
            .On("kit/panel-flat")
            .Padded(28, 16)
            .Gap(12)
            .Stretched();

    private static Node Item(string icon, string amount, Grade grade) =>
        Kit.Item(out _).Set<ItemSlot>(slot => slot.Show(Art.Get($"icons/{icon}"), amount, grade));

    private static Node Card(string hero, int place) =>
        Kit.Card(out _)
            .Set<CardFace>(card =>
            {
                card.Show(Rigs.Get(hero.ToLowerInvariant()).GetPortrait(Portrait.Bust), hero, (Grade)(place + 1));
                card.ShowCost(3 + place / 2);
                card.Marks.Value = 1 + place / 2;
            });

    private static Node Bar(string icon, ButtonStyle style, float value) =>
        Kit.Row(
                Kit.Bar(style, out _).Set<ProgressBar>(bar => bar.Value = value).Flex(),
                Kit.Icon(icon, 56).Anchored(Anchor.Left)
            )
            .Padded(new Edges(36, 10, 0, 10));

    private static Node Avatar(string hero)
    {
        var avatar = Kit.Avatar(out var portrait);
        portrait.Sprite = Rigs.Get(hero).GetPortrait(Portrait.Head);
        return avatar;
    }

    private static Node Skill(ButtonStyle style, string icon)
    {
        var skill = Kit.Skill(style, out var image, 104);
        image.Sprite = Art.Get($"icons/{icon}");
        return skill;
    }
}
