namespace Solmira.Campaign.BattleMeta.Hud;

internal sealed partial class RoundPresentationView
{
    /// <summary>The banner. The track that it moves stays in the top row for the whole stage.</summary>
    public static Node Template(RoundTrack track) =>
        Kit.Screen(
                Kit.Screen(
                        Band().Out(out var band),
                        Kit.Column(
                                Kit.Title(out var title).Out(out Image ribbon).Scaled(1.6f).Out(out var heading),
                                Kit.Text(Theme.Title, out var name).Tinted(Theme.Reward.Light),
                                Kit.Row(
                                        HeartRow.Template(96).Out(out HeartRow hearts),
                                        Kit.Row(
                                                Kit.Icon("mana", 96),
                                                Kit.Text(Theme.Huge, out var amount).Tinted(Theme.Secondary.Light)
                                            )
                                            .Gap(0)
                                            .Out(out var mana)
                                    )
                                    .Gap(56)
                            )
                            .Gap(0)
                    )
                    .Named("Banner")
                    .With(new PointerArea(), new CanvasGroup())
                    .Out(out CanvasGroup group)
                    .Hidden()
            )
            .Named("RoundPresentation")
            .With(
                new RoundPresentationView
                {
                    m_mainCanvasGroup = group,
                    m_band = band,
                    m_heading = heading,
                    m_ribbon = ribbon,
                    m_roundTitle = title,
                    m_roundName = name,
                    m_hearts = hearts,
                    m_mana = mana,
                    m_manaEarnedText = amount,
                    m_track = track,
                }
            );

    private static Node Band() =>
        new Node("Band").With(new Image { Sprite = Art.Get("board/banner") }).Sized(1900, 420);
}
