using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Units;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.Battle.Feedback;

/// <summary>Words the tooltips of rewards and of a stage's rounds.</summary>
internal sealed class BattleTooltipService(
    BattleUnitManager unitManager,
    PlayerSkillsDataManager playerSkillsDataManager,
    I18N i18N,
    IItemManager itemManager
)
{
    public static string RarityNumberToRarityName(int rarityNumber) => ((ItemRarity)rarityNumber).ToString();

    /// <summary>The key of the hint for a round.</summary>
    public static string HintOf(in BattleInfo info) =>
        $"tooltip.{info.StageLevel}_{info.RoundSettings.RoundIndex}.description";

    /// <summary>What to try after a defeat. A retry that is lost too may have a hint of its own, "KEY.2" or "KEY.3".</summary>
    public static string AdviceAfter(in BattleInfo defeat, I18N i18N)
    {
        var hint = HintOf(defeat);
        return i18N.GetOrDefault($"{hint}.{defeat.RetryCount + 1}", i18N.Get(hint));
    }

    public void SetCharacterTooltip(TooltipGenericShower tooltipGeneric, CharacterReward characterReward)
    {
        if (unitManager.GetUnitData(characterReward.CharacterKey) is { } unitData)
            SetCharacterTooltip(tooltipGeneric, unitData);
    }

    public void SetCharacterTooltip(TooltipGenericShower tooltipGeneric, BattleUnitData unitData) =>
        Fill(tooltipGeneric, $"unit.{unitData.PrefabKey}.name", "tooltip.unit.description");

    public void SetPlayerSkillTooltip(TooltipGenericShower tooltipGeneric, PlayerSkillReward playerSkillKey) =>
        SetPlayerSkillTooltip(tooltipGeneric, playerSkillsDataManager.GetSkillData(playerSkillKey.PlayerSkillKey));

    public void SetPlayerSkillTooltip(TooltipGenericShower tooltipGeneric, PlayerSkillsData playerSkillsData) =>
        Fill(tooltipGeneric, $"playerspell.{playerSkillsData.Key}.name", "tooltip.player_spell.description");

    public void SetItemTooltip(TooltipGenericShower tooltipGeneric, ItemReward itemReward) =>
        SetItemTooltip(tooltipGeneric, itemManager.GetItem(itemReward.ItemId));

    public void SetItemTooltip(TooltipGenericShower tooltipGeneric, IItem? item)
    {
        if (item is Item)
            tooltipGeneric.SetInfo(
                i18N.GetOrDefault($"tooltip.{item.Key}.name", item.Name),
                i18N.Get($"tooltip.{item.Key}.description")
            );
    }

    /// <summary>The stage's name, with the hint for the round.</summary>
    public void SetItemTooltip(TooltipGenericShower tooltipGeneric, BattleInfo battleInfo) =>
        Fill(tooltipGeneric, $"{battleInfo.StageLevel}.name", HintOf(battleInfo));

    private void Fill(TooltipGenericShower tooltipGeneric, string titleKey, string descriptionKey) =>
        tooltipGeneric.SetInfo(i18N.Get(titleKey), i18N.Get(descriptionKey));
}
