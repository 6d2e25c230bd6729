/*
 * Declares the calls for store purchases and special offers as Request and Response pairs, where
 * each Request overrides Route with its verb and path. SavePurchase also carries its own check:
 * Validation tests the six texts through Require, then the two numbers, and throws at the first
 * failure. Offers are listed and consumed under "players/offers", but a single one is read under
 * "offers".
 */
using System.Runtime.CompilerServices;

namespace Corvane.Models.Requests;

/// <summary>Stores a completed store purchase.</summary>
public static class SavePurchase
{
    /// <summary>The refusal of a receipt that another player has saved.</summary>
    public const string DUPLICATED = "Payload duplicated";

    /// <summary>
    /// Validation is a separate step: the record's own constructor only stores the values, so call
    /// it to find missing texts or impossible numbers.
    /// </summary>
    public sealed record Request(
        [property: JsonProperty("m_amount")] double Amount,
        [property: JsonProperty("m_payload")] string Payload,
        [property: JsonProperty("m_itemId")] string ItemId,
        [property: JsonProperty("m_sku")] string SKU,
        [property: JsonProperty("m_value")] double Value,
        [property: JsonProperty("m_orderId")] string OrderId,
        [property: JsonProperty("m_platform")] string Platform,
        [property: JsonProperty("m_currency")] string Currency,
        [property: JsonProperty("m_type")] PurchaseType Type
    ) : CorvaneRequest<Response>
    {
        public const string END_POINT = "purchases";
        protected override Route Route => Route.Post(END_POINT);

        /// <exception cref="ArgumentException">The purchase is incomplete or its numbers are impossible.</exception>
        public void Validation()
        {
            // Stops at the first failure, so with both OrderId and SKU empty only OrderId is
            // named.
            Require(OrderId);
            Require(Payload);
            Require(ItemId);
            Require(SKU);
            Require(Platform);
            Require(Currency);
            // Zero is refused here but allowed for Value below: Amount 0 throws, while Amount 4.99
            // with Value 0 passes.
            if (Amount <= 0)
                throw new ArgumentException("ArgumentException. Amount less than or equal to 0");
            if (Value < 0)
                throw new ArgumentException("ArgumentException. Value is less than 0");
        }

        /// <summary>
        /// The compiler fills name with the source text of the argument, so Require(SKU) with an
        /// empty SKU throws a message that says "SKU is null or empty". Pass the property itself
        /// and leave name out, or the message will name something else.
        /// </summary>
        private static void Require(string text, [CallerArgumentExpression(nameof(text))] string name = "")
        {
            if (string.IsNullOrEmpty(text))
                throw new ArgumentException($"ArgumentNullException. {name} is null or empty");
        }
    }

    public sealed record Response([property: JsonProperty("m_purchase")] Purchase Purchase) : CorvaneResponse;
}

/// <summary>Lists what the player has bought.</summary>
public static class GetPlayerPurchases
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "purchases/player";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response(Purchase[] Purchase, decimal TotalSpent) : CorvaneResponse;
}

/// <summary>Lists the offers open to the player. Nothing calls this yet.</summary>
public static class PlayerOffers
{
    public sealed record Request : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/offers";
        protected override Route Route => Route.Get(END_POINT);
    }

    public sealed record Response([property: JsonProperty("m_offers")] List<SpecialOffer> Offers) : CorvaneResponse;
}

/// <summary>Marks offers as used. Nothing calls this yet.</summary>
public static class ConsumeSpecialOffer
{
    public sealed record Request([property: JsonProperty("m_offers")] List<int> Offers) : CorvaneRequest<Response>
    {
        public const string END_POINT = "players/offers/consume";
        protected override Route Route => Route.Post(END_POINT);
    }

    public sealed record Response : CorvaneResponse;
}

/// <summary>Reads one offer. Nothing calls this yet.</summary>
public static class GetOffer
{
    /// <summary>
    /// Id goes to Route as the value for {id}, and JsonIgnore keeps it out of the serialized
    /// record.
    /// </summary>
    public sealed record Request([property: JsonIgnore] int Id) : CorvaneRequest<Response>
    {
        public const string END_POINT = "offers/{id}";
        protected override Route Route => Route.Get(END_POINT, Id);
    }

    public sealed record Response([property: JsonProperty("m_offer")] SpecialOffer Offer) : CorvaneResponse;
}
