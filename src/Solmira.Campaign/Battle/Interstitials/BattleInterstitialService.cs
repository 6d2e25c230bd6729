using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Interstitials;

/// <summary>Decides which enemies and modifiers get their introductory card, and remembers on the device which had it.</summary>
internal sealed class BattleInterstitialService(ScreenManager screenManager)
{
    private const string PRESENTED_OBJECTS_DEFAULT_KEY = "interstitial_presented_object_{0}";

    private readonly HashSet<string> m_forcedKeys = [];
    private bool m_interstitialBlock;

    public bool CanShowObject(string unitKey) =>
        m_forcedKeys.Contains(unitKey)
        || (!m_interstitialBlock && unitKey != "" && !FennickPlayerPrefs.GetBool(PreferenceOf(unitKey)));

    public void ShowInterstitialScreenForUnit(BattleUnit battleUnit) =>
        Show(new InterstitialScreenController(battleUnit, null), battleUnit.BattleUnitView.InterstitialKey);

    public void ShowInterstitialScreenForModifier(string modifierKey) =>
        Show(new InterstitialScreenController(null, modifierKey), modifierKey);

    public static void SetPresentedObject(string objectKey) => FennickPlayerPrefs.Set(PreferenceOf(objectKey), true);

    public void LockInterstitials() => SetBlock(true);

    public void UnlockInterstitials() => SetBlock(false);

    /// <summary>Blocks every card but this one, which is shown even if the player has seen it.</summary>
    public void SetInterstitialExclusiveForcedFor(string unitKey)
    {
        m_interstitialBlock = true;
        m_forcedKeys.Add(unitKey);
    }

    private static string PreferenceOf(string key) =>
        string.Format(PRESENTED_OBJECTS_DEFAULT_KEY, key).ToLowerInvariant();

    private void SetBlock(bool isBlocked)
    {
        m_forcedKeys.Clear();
        m_interstitialBlock = isBlocked;
    }

    private void Show(InterstitialScreenController controller, string key)
    {
        screenManager.GetScreen<InterstitialScreen>().Show(controller);
        SetPresentedObject(key);
    }
}

internal sealed class InterstitialInstaller : IInstaller
{
    public void InstallBindings(Container container)
    {
        container.Bind<BattleInterstitialService>();
        container.BindScreen<InterstitialScreen>(InterstitialScreen.Template);
    }
}
