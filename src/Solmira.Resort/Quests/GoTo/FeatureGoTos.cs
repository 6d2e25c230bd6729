using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Quests.Goals;
using Solmira.Resort.Trade.Dealer.Screens;

namespace Solmira.Resort.Quests.GoTo;

/// <summary>Taps the one building of a feature, wherever it stands and in whatever state.</summary>
internal abstract class FeatureGoTo<TGoal>(string modelKey) : GoTo<TGoal>
    where TGoal : GoalBase
{
    public override void ExecuteGoTo() => MoveAndClickOnBuilding(m_buildingService.GetBuildingView(modelKey));
}

/// <summary>Opens a place, and says how it gives the item.</summary>
internal abstract class CollectFromGoTo<TGoal>(string modelKey, string help, Vector2 dialogPosition)
    : FeatureGoTo<TGoal>(modelKey)
    where TGoal : GoalBase
{
    public override void MoveCallback(BuildingView buildingView)
    {
        base.MoveCallback(buildingView);
        ShowMiniDialog(HELP + help, dialogPosition);
    }
}

internal sealed class TradingPostCollectItemGoTo()
    : CollectFromGoTo<TradingPostCollectItemGoal>(
        FeatureBuildings.TRADING_POST_KEY,
        "trading_post_collect_item",
        HintPlaces.TradingPost
    );

internal sealed class CargoShipCollectItemGoTo()
    : CollectFromGoTo<CargoShipCollectItemGoal>(
        FeatureBuildings.CARGO_SHIP_KEY,
        "cargo_ship_collect_item",
        HintPlaces.CargoShip
    );

internal sealed class StoragesCollectItemGoTo()
    : CollectFromGoTo<StoragesCollectItemGoal>(
        FeatureBuildings.STORAGE_KEY,
        "storage_collect_item",
        HintPlaces.Storage
    );

internal sealed class OctopusShipCollectItemGoTo : GoTo<OctopusShipCollectItemGoal>
{
    public override void ExecuteGoTo() => ShowFullDialog(HELP + "specific_building_unavaliable");
}

internal sealed class SendCargoShipsGoTo() : FeatureGoTo<SendCargoShipsGoal>(FeatureBuildings.CARGO_SHIP_KEY);

internal sealed class CargoShipCompleteBoxesGoTo()
    : FeatureGoTo<CargoShipCompleteBoxesGoal>(FeatureBuildings.CARGO_SHIP_KEY);

internal sealed class BuyDrugDealerItemGoalGoTo() : FeatureGoTo<BuyDrugDealerItemGoal>(GoalAssets.DEALER_KEY);

internal sealed class UseDrugDealerContractGoalGoTo() : FeatureGoTo<UseDrugDealerContractGoal>(GoalAssets.DEALER_KEY)
{
    public override void MoveCallback(BuildingView buildingView)
    {
        base.MoveCallback(buildingView);
        if (m_screenManager.GetLastScreen() is DrugDealerScreen { WantHelp.IsActiveSelf: true } market)
            market.OnButtonWantHelpClicked();
    }
}

/// <summary>Where each screen has room for a mini dialog, from its middle.</summary>
internal static class HintPlaces
{
    public static Vector2 Factory => new(0, 336);
    public static Vector2 TradingPost => new(-460, 333);
    public static Vector2 CargoShip => new(580, 350);

    /// <summary>Over what is dug last.</summary>
    public static Vector2 Dig => new(520, 300);

    public static Vector2 Storage => new(-200, -450);
}
