using Solmira.Campaign.Battle.Units;

namespace Solmira.Campaign.Battle.Deck;

/// <summary>How strong a hero is at its present level, and would be at those beside it.</summary>
internal static class HeroPower
{
    extension(BattleUnitManager units)
    {
        public int GetUnitCurrentPower(CharacterDeckInfo character) => units.GetPower(character.data, levelOffset: 0);

        public int GetUnitLastPower(CharacterDeckInfo character) => units.GetPower(character.data, levelOffset: -1);

        /// <summary>0 at the highest level.</summary>
        public int GetUnitNextLevelPower(CharacterDeckInfo character) => units.GetPower(character.data, levelOffset: 1);
    }
}
