using Solmira.Common.Modes;
using Solmira.Resort.Hud.Battle;
using Solmira.Resort.Hud.Settings;
using Solmira.Resort.Levels;
using Solmira.Resort.Shop;
using Solmira.Resort.UI;

namespace Solmira.Resort.Hud;

/// <summary>The city's HUD and the small screens that it opens.</summary>
internal sealed class HUDsInstaller : IInstaller
{
    public const string SOFTCURRENCY_INSTANCE_ID = HUDCurrency.SOFTCURRENCY_INSTANCE_ID;
    public const string HARDCURRENCY_INSTANCE_ID = HUDCurrency.HARDCURRENCY_INSTANCE_ID;
    public const string HUDPLAYER_INSTACE_ID = HUDPlayer.HUDPLAYER_INSTACE_ID;

    /// <summary>The purses, and the titles of screens.</summary>
    private const float TOP_EDGE = 126;

    public void InstallBindings(Container container)
    {
        container.BindInstance(new MinidialogMargin(TOP_EDGE));
        container.Bind<ScreenSound>();
        container.Bind<AutoChessPersistence>();
        container.BindScreen<AutoChessScreen>(AutoChessScreen.Template);
        container.BindScreen<SettingsScreen>(SettingsScreen.Template);
        container.Bind<DeleteAccountScreenController.Factory>();
        container.BindScreen<DeleteAccountScreen>(DeleteAccountScreen.Template);

        var widgets = HUDElementsController.Template(out var hud);
        container.BindInstance(hud).As<IHud>();
        container.BindInstance(hud.m_hudHardCurrency).WithId(HARDCURRENCY_INSTANCE_ID);
        container.BindInstance(hud.m_hudSoftCurrency).WithId(SOFTCURRENCY_INSTANCE_ID);
        container.BindInstance(hud.m_hudPlayerXp).WithId(HUDPLAYER_INSTACE_ID);
        container.BindInstance(hud.m_hudGuild);
        container.BindInstance(hud.m_hudStorage);
        container.BindInstance(hud.m_hudResortLevel);
        container.BindInstance(hud.m_hudEvents);
        container.BindInstance(hud.m_hudFriendInfo);
        container.BindInstance(hud.m_hudCargoShip);
        container.BindInstance(hud.m_hudPartyRoom);
        container.Resolve<Scene>().Add(Kit.Canvas(SortingLayers.HUD, 0, widgets).Named("Hud"));
    }
}
