/*
 * Gives fixed numbers to items that code needs to single out. The member names matter too: the
 * coupon sprite lookup lower-cases them into a path, so renaming a coupon member changes the
 * picture it asks for.
 */
namespace Solmira.Common.Economy.Items;

/// <summary>The items that code refers to by name.</summary>
public enum ItemID
{
    Soft_Currency = 1,
    Hard_Currency = 2,
    Fertilizer = 3,
    Lighting_Bulb = 123,
    Water = 125,
    CargoShip = 126,
    CargoShipLane = 127,
    Cargoship_SpeedUp_Coupom = 137,
    Cargoship_Fill_Box_Coupom = 138,
    Shed_Upgrade_Coupom = 139,
    Warehouse_Upgrade_Coupom = 140,
    SolmiraToken = 150,
    Trading_Post_Deal_Coupom = 152,
    Factory_Slot_Coupom = 153,
    Speed_Up_Product_Coupom = 154,
    Sailathon_Currency = 170,
    Drug_Dealer_Contract_Coupom = 191,
    Bronze_Tablet = 222,
    Silver_Tablet = 223,
    Gold_Tablet = 224,
    Emerald_Tablet = 225,
    Blueprint_1 = 226,
    /// <summary>
    /// An alias with the same value, 226: the two spellings compare equal, and a switch cannot have
    /// a case for both.
    /// </summary>
    Blueprint1 = Blueprint_1,
    Blueprint_2 = 227,
    Blueprint2 = Blueprint_2,
    Blueprint_3 = 228,
    Blueprint3 = Blueprint_3,
    Blueprint_4 = 229,
    Blueprint4 = Blueprint_4,
    Upgrade_Building_Coupom = 230,
    Pickaxe = 231,
    Dynamite = 232,
    Tnt = 233,
}

public static class ItemConstants
{
    /// <summary>The key under which the battle inventory counts coins.</summary>
    public const string SoftCurrency = "soft_currency";
}
