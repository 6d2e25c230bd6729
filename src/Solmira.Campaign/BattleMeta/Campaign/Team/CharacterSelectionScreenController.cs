namespace Solmira.Campaign.BattleMeta.Campaign.Team;

/// <summary>The selection screen needs nothing beyond the chosen stage, which <see cref="PreBattleSharedInfo"/> holds.</summary>
internal sealed class CharacterSelectionScreenController : IScreenController;
