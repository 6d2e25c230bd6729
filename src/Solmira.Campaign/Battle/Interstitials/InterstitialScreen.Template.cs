namespace Solmira.Campaign.Battle.Interstitials;

internal sealed partial class InterstitialScreen
{
    public static Node Template() =>
        Kit.Screen(
                Kit.Scrim(),
                Kit.Dialog(
                        Kit.Title(out var header).Out(out Image ribbon),
                        Kit.Row(
                                Kit.Framed(
                                        Kit.Backdrop("backdrops/rays").Fill(-260).Out(out Image background),
                                        Kit.Icon(out var picture, 440)
                                    )
                                    .Sized(520),
                                Kit.Column(
                                        Kit.Column(
                                                Kit.Text(Theme.Huge, out var name),
                                                Kit.Text(
                                                    Theme.Heading with
                                                    {
                                                        Color = Theme.Danger.Shade,
                                                    },
                                                    out var nickname
                                                )
                                            )
                                            .Gap(10),
                                        Kit.Inset(Kit.Text(Theme.Body with { Size = 34 }, out var description))
                                            .Padded(18, 28)
                                            .Flex(),
                                        Kit.Button(ButtonStyle.Primary, "interstitial.close", out var close)
                                            .Named("Got it")
                                            .Wide(340)
                                    )
                                    .Wide(680)
                                    .Stretched()
                            )
                            .Gap(40)
                    )
                    .Out(out var dialog)
            )
            .Popping(dialog)
            .With(
                new InterstitialScreen
                {
                    m_backgroundImage = background,
                    m_titleBackgroundImage = ribbon,
                    m_objectImage = picture,
                    m_headerText = header,
                    m_objectName = name,
                    m_objectNickname = nickname,
                    m_objectDescription = description,
                    m_closeButton = close,
                    ShouldShowWorld = true,
                }
            );
}
