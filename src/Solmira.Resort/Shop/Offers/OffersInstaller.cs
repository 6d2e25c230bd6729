using Solmira.Resort.Shop.Chains;
using Solmira.Resort.Shop.PiggyBank;

namespace Solmira.Resort.Shop.Offers;

/// <summary>What is on sale for a time: special offers, the piggy bank and chain offers.</summary>
internal sealed class OffersInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<SpecialOfferService>();
        container.Bind<SpecialOfferScreenController.Factory>();
        container.Bind<OfferReminder>();
        container.Bind<OfferMoney>();
        container.BindScreen<SpecialOfferScreen>(SpecialOfferScreen.Template);
        container.BindScreen<OneTimeOfferDeclineScreen>(OneTimeOfferDeclineScreen.Template);
        container.BindClaimer<SpecialOfferReward, SpecialOfferRewardClaimer>();

        container.Bind<PiggyBankTimeTrigger>();
        container.BindScreen<PiggyBankScreen>(PiggyBankScreen.Template);
        container.BindClaimer<PiggyBankReward, PiggyBankRewardClaimer>();

        container.Bind<ChainOfferManager>();
        container.Bind<ChainOfferPersistence>();
        container.BindScreen<ChainOfferScreen>(ChainOfferScreen.Template);
        container.BindClaimer<ChainOfferReward, ChainOfferRewardClaimer>();
    }
}
