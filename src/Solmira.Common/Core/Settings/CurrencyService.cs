namespace Solmira.Common.Core.Settings;

/// <summary>Scales amounts of hard currency for display. What the player owns and pays is never scaled.</summary>
public sealed class CurrencyService(IOstrelSettings settings)
{
    private const string HARD_CURRENCY_MULTIPLIER_KEY = "hard_currency_multiplier";
    private const int HARD_CURRENCY_ID = 2;

    private readonly int m_multiplier = Math.Max(1, (int)settings.Get("", HARD_CURRENCY_MULTIPLIER_KEY, 1f));

    /// <summary>Replaces the configured multiplier when it is 2 or more.</summary>
    public int DebugHardCurrencyMultiplier { get; set; }

    private int Multiplier => DebugHardCurrencyMultiplier >= 2 ? DebugHardCurrencyMultiplier : m_multiplier;

    public int GetMultipliedHardCurrencyValueForText(int baseValue, int currencyId) =>
        currencyId == HARD_CURRENCY_ID ? baseValue * Multiplier : baseValue;

    public string GetMultipliedHardCurrencyValueAsText(int baseValue, int currencyId) =>
        $"{GetMultipliedHardCurrencyValueForText(baseValue, currencyId):N0}";
}

public sealed class CurrencyModuleInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<CurrencyService>();
}
