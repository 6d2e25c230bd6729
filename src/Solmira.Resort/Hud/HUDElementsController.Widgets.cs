namespace Solmira.Resort.Hud;

// One widget at a time.
internal sealed partial class HUDElementsController
{
    public void ShowPlayerXp() => m_hudPlayerXp.Visible();

    public void HidePlayerXp() => m_hudPlayerXp.Invisible();

    public void ShowSoftCurrency() => m_hudSoftCurrency.Visible();

    public void HideSoftCurrency() => m_hudSoftCurrency.Invisible();

    public void ShowHardCurrency() => m_hudHardCurrency.Visible();

    public void HideHardCurrency() => m_hudHardCurrency.Invisible();

    public void ShowCargoShip() => m_hudCargoShip.Visible();

    public void HideCargoShip() => m_hudCargoShip.Invisible();

    public void ShowPartyRoom() => m_hudPartyRoom.Visible();

    public void HidePartyRoom() => m_hudPartyRoom.Invisible();

    public void ShowActorDeal() => m_hudActorDeal.Visible();

    public void HideActorDeal() => m_hudActorDeal.Invisible();

    public void ShowGuild() => m_hudGuild.Visible();

    public void HideGuild() => m_hudGuild.Invisible();

    public void ShowSettings() => m_hudSettings.Visible();

    public void HideSettings() => m_hudSettings.Invisible();

    public void ShowMail() => m_hudMail.Visible();

    public void HideMail() => m_hudMail.Invisible();

    public void ShowEvents() => m_hudEvents.Visible();

    public void HideEvents() => m_hudEvents.Invisible();

    public void ShowQuests() => m_hudQuests.Visible();

    public void HideQuests() => m_hudQuests.Invisible();

    public void ShowPopulation() => m_hudResortLevel.Visible();

    public void HidePopulation() => m_hudResortLevel.Invisible();

    public void ShowOffers() => m_hudSpecialOffers.Visible();

    public void HideOffers() => m_hudSpecialOffers.Invisible();

    public void ShowPiggyBank() => m_hudPiggyBank.Visible();

    public void HidePiggyBank() => m_hudPiggyBank.Invisible();

    public void ShowShop() => m_hudShop.Visible();

    public void HideShop() => m_hudShop.Invisible();

    public void ShowStorage(IUIScreen? screen) => m_hudStorage.Visible();

    public void HideStorage() => m_hudStorage.Invisible();

    public void ShowSocial() => m_hudSocial.Visible();

    public void HideSocial() => m_hudSocial.Invisible();

    public void ShowGameFeedback() => m_hudGameFeedback.Visible();

    public void HideGameFeedback() => m_hudGameFeedback.Invisible();

    public void ShowFriendInfo() => m_hudFriendInfo.Visible();

    public void HideFriendInfo() => m_hudFriendInfo.Invisible();

    public void ShowProfile() => m_hudProfile.Visible();

    public void HideProfile() => m_hudProfile.Invisible();
}
