using Solmira.Resort.Activities.Ruins;
using Solmira.Resort.Activities.Ruins.Blocks;
using Solmira.Resort.Activities.Ruins.Screens;
using Solmira.Resort.Activities.Ruins.Tools;

namespace Solmira.Driving;

/// <summary>Digs under the old temple. A tool is named by its item's key, and a cell by its line and then its column.</summary>
internal static class RuinsDriving
{
    public const string TEMPLE = "temple_ruins";
    public const int JUNGLE = 4;

    private const double SETTLE_SECONDS = 0.6;
    private const double BLAST_SECONDS = 0.8;

    extension(GameDriver game)
    {
        public RuinsPersistence Dig => game.Resolve<RuinsPersistence>();
        public RuinsGridService DigGrid => game.Resolve<RuinsGridService>();
        public RuinsScreen DigScreen => game.Resolve<ScreenManager>().GetScreen<RuinsScreen>();
        public bool IsDigSliding => game.Resolve<RuinsMovementService>().IsMoving;

        /// <summary>Opens its land and restores it, free and at once. That brings the first tools.</summary>
        public void RestoreTemple()
        {
            game.Land.Unlock(JUNGLE);
            var temple = game.BuildingOf(TEMPLE);
            temple.ForceImmediateBuildingUpgrade(1);
            game.Resolve<IRewardService>()
                .ForceClaim(
                    temple.Model.GetBuildingUpgrade(1).Rewards,
                    new RewardClaimerInfo(default, ActionType.DebugOptions, AnalyticsOrigin.None)
                );
            game.Wait(3);
        }

        /// <summary>First takes the rank that the temple's appeal may have brought.</summary>
        public void OpenRuins()
        {
            while (game.Ranks.HasRewardToCollect)
            {
                game.Tap("OK");
                game.Wait(1);
            }
            game.TapBuilding(TEMPLE);
            game.Wait(SETTLE_SECONDS);
        }

        public RuinsBlock BlockAt(int line, int column) => game.DigGrid.GetRuinsBlock(line, column)!;

        public Int2 PointOfBlock(int line, int column)
        {
            var seen = Camera.Main!.WorldToScreen(game.BlockAt(line, column).Node.Position);
            return new Int2((int)seen.X, (int)(game.Runtime.ScreenSize.Y - seen.Y));
        }

        /// <summary>Carries a tool to a cell, and keeps holding it.</summary>
        public void AimTool(string tool, int line, int column)
        {
            game.Press($"Tray/{tool}/Tool");
            game.MoveTo(game.PointOfBlock(line, column));
        }

        /// <summary>Drops a tool on a cell, and waits for the blasts and slides that follow.</summary>
        public void UseTool(string tool, int line, int column)
        {
            game.AimTool(tool, line, column);
            game.Release();
            game.Until(() => !game.Resolve<RuinsToolsService>().IsAnimating);
            do game.Wait(BLAST_SECONDS);
            while (game.IsDigSliding);
        }

        /// <summary>Uses a tool as far to the right as it may be used; on the weakest block, if there are several.</summary>
        public void DigOn(string tool = "pickaxe")
        {
            var rules = game.Resolve<RuinsToolsService>()
                .MiningTools.Values.First(one => (int)one.ItemID == game.Item(tool).Id);
            var block =
                game.DigGrid.RuinsColumns.SelectMany(column => column.Blocks)
                    .Where(block => rules.ValidatePosition(block, showFloatingText: false))
                    .MaxBy(block => (block.ColumnIndex, -block.Health))
                ?? throw new DriverException($"There is nothing to dig with \"{tool}\".");
            var held = game.Amount(tool);
            game.UseTool(tool, block.LineIndex, block.ColumnIndex);
            if (game.Amount(tool) == held)
                throw new DriverException($"\"{tool}\" was not used.");
        }

        public void CollectFind(int line, int column)
        {
            game.Tap(game.PointOfBlock(line, column));
            game.Wait(SETTLE_SECONDS);
        }

        /// <summary>From the ruins, when none of that tool is left.</summary>
        public void BuyTools(string tool, int pack = 0)
        {
            foreach (var target in (string[])[$"Tray/{tool}/More", $"Pack{pack}/GemPrice", $"Pack{pack}/GemPrice"])
            {
                game.Tap(target);
                game.Wait(SETTLE_SECONDS);
            }
        }
    }
}
