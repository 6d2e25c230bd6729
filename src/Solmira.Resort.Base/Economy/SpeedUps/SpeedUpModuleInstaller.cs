/*
 * Binds the speed-up manager into the container and, in the game loading group, initializes it
 * from the "speed up" table, passing each row as a pair of its type, cast to Enum, and the row
 * itself.
 */
using Solmira.Resort.Loading;

namespace Solmira.Resort.Economy.SpeedUps;

internal sealed class SpeedUpModuleInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<SpeedUpManager>();
}

[LoadingGroup(GroupNames.GAME)]
internal sealed class SpeedUpLoadingOperation(ISpeedUpManager speedUpManager) : TableLoadingOperation
{
    public override string FailTitle => "Failed to load speedup file";
    public override string FailDescription => "There was an error getting speed up file." + TRY_AGAIN;

    protected override void LoadTables() =>
        speedUpManager.Initialize(Table<SpeedUp>("speed up").Select(row => ((Enum)row.SpeedUpType, (ISpeedUpInfo)row)));
}
