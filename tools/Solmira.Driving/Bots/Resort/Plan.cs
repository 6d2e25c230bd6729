namespace Solmira.Driving.Bots.Resort;

/// <summary>What the bot is working towards. It is thought out anew after each chore.</summary>
internal sealed class Plan(GameDriver game)
{
    private Orders? m_orders;
    private Savings? m_savings;

    /// <summary>The end of this visit.</summary>
    public DateTime Leaving { get; set; }
    public double SecondsLeft => (Leaving - game.Now).TotalSeconds;
    public Orders Orders => m_orders ??= new Orders(game);
    public Savings Savings => m_savings ??= new Savings(game);

    public void Forget() => (m_orders, m_savings) = (null, null);
}
