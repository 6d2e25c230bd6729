/*
 * Lets input through the cover, starts its half-second fade from half opacity to none and reports
 * success at once, leaving the cover's node active until the fade completes.
 */
namespace Solmira.Resort.Loading;

/// <summary>Uncovers the city. The group goes on while the cover fades.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class FadeOutLoadingOperation([Inject(FadeOutLoadingOperation.COVER)] CanvasGroup cover)
    : SimpleLoadingOperation
{
    public const string COVER = "fade_canvas";

    private const float SECONDS = 0.5f;

    public override float Progress => 0;
    public override string FailTitle => "Failed to load fadeout";
    public override string FailDescription => "There was an error loading fadeout." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        (cover.Interactable, cover.BlocksPointer) = (false, false);
        cover.TweenAlpha(0, SECONDS).From(0.5f).Ease(Ease.OutSine).OnComplete(() => cover.Node.SetActive(false));
        Succeed();
    }
}
