using Solmira.Resort.Economy.Levels;

namespace Solmira.Resort.Economy.Requirements;

/// <summary>A level is only tested; nothing is spent.</summary>
internal abstract class LevelRequirementChecker<T>(T requirement) : RequirementChecker<T>(requirement)
    where T : Requirement
{
    public sealed override void Consume(Action? callback)
    {
        if (CanConsume())
            callback?.Invoke();
        else
            Log.Error($"[{GetType().Name}] {{Complete}} You do not have sufficient levels");
    }
}

internal sealed class PlayerLevelRequirementChecker(PlayerLevelRequirement requirement, PlayerPersistence player)
    : LevelRequirementChecker<PlayerLevelRequirement>(requirement)
{
    public override bool CanConsume() => player.CurrentPlayerLevel >= Requirement.Level;
}

internal sealed class ResortLevelRequirementChecker(ResortLevelRequirement requirement, IResortLevelManager resort)
    : LevelRequirementChecker<ResortLevelRequirement>(requirement)
{
    public override bool CanConsume() => resort.CurrentLevel >= Requirement.Level;
}
