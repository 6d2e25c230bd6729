using Solmira.Campaign.Battle.Deck;

namespace Solmira.Campaign.Battle.Spells;

/// <summary>A spell has loaded.</summary>
internal sealed record OnPlayerSpellReadySignal(PlayerSkillsData PlayerSkillsData);

/// <summary>A spell was cast.</summary>
internal sealed record OnExecutePlayerSkillSignal(PlayerSkillsData PlayerSkillsData);

/// <summary>An aiming has ended, in a cast or not.</summary>
internal sealed record OnFinishUsePlayerSkillSignal(PlayerSkillUIItem PlayerSkillUIItem);

/// <summary>A spell's button has changed its state.</summary>
internal sealed record OnSetPlayerSkillStateSignal(PlayerSkillUIItem.State State, PlayerSkillUIItem PlayerSkillUIItem);
