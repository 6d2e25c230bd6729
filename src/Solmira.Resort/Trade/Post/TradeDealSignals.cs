namespace Solmira.Resort.Trade.Post;

/// <summary>A deal has been made or replaced.</summary>
/// <param name="ActorDeal">Null if the post's lane had none to offer.</param>
internal sealed record OnTradeDealCreatedSignal(TradeDeal? ActorDeal);

internal sealed record OnTradeDealClickedSignal(TradeDeal ActorDeal);

/// <summary>A deal has been completed, or withdrawn because its event is over.</summary>
internal sealed record OnTradeDealFinishedSignal(TradeDeal ActorDeal, bool WasCompleted);

internal sealed record OnTradeDealSkipedSignal(TradeDeal ActorDeal);

internal sealed record OnSpeedUpDealSignal(SkipableDeal SkipableDeal);

/// <summary>A waiting slot has got its visitor.</summary>
internal sealed record OnSkipableDealFinishedSignal;
