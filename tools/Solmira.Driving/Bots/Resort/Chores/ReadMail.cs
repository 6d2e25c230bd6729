using Solmira.Resort.Friends.Mailbox;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Takes the parcels out of the letters when the mail box has a dot.</summary>
internal sealed class ReadMail(GameDriver game) : IChore
{
    public bool TryDo()
    {
        if (!game.Find<HUDMail>().m_notificationIcon.IsActiveSelf)
            return false;
        game.OpenMail();
        foreach (var letter in game.Letters.Where(letter => letter.Message is { Collected: false, Gifts: [_, ..] }))
        {
            game.ScrollTo(letter.m_button, game.Find<MailScreen>().m_list);
            game.Tap(letter.m_button);
            game.Until(() => letter.Message!.Collected, 2);
        }
        return true;
    }
}
