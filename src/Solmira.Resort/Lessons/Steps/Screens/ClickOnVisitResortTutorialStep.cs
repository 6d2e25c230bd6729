using Solmira.Common.Tutorial;
using Solmira.Resort.Friends.Social;

namespace Solmira.Resort.Lessons.Steps.Screens;

/// <summary>Has the player set off for the resort of the friend whom everybody has. It must be a lesson's last step.</summary>
internal sealed class ClickOnVisitResortTutorialStep : ClickOnButtonTutorialStep
{
    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    protected override string MissingButtonError => "FriendView or VisitFriendButton is null";

    protected override Button? GetButton()
    {
        TutorialManager.SetNpcTutorialAsHappening();
        var friend = m_screenManager.GetScreen<SocialScreen>().m_cardViews.OfType<SocialFriendView>().FirstOrDefault();
        return friend?.VisitFriendButton;
    }
}
