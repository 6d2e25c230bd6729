using Solmira.Resort.Guilds.Regattas;
using Solmira.Resort.Guilds.Regattas.Screens.Standings;
using Solmira.Resort.Guilds.Regattas.Screens.Tasks;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckRegattas()
    {
        var definitions = files.Table<RegattaDefinitionData>("regattadefinition");
        var tasks = files.Table<RegattaTasksData>("regattatasks");
        var brackets = files.Table<RegattaLeaderboardData>("regattaleaderboards");
        RequireUnique("regatta task", tasks.Select(task => task.ID));
        RequireUnique("regatta bracket", brackets.Select(bracket => $"{bracket.Key} {bracket.StartRank}"));
        foreach (var task in tasks)
            Require(
                task is { MinQuantity: >= 1, MinTimeInHours: >= 1, MinPoints: >= 1 }
                    && task.MinQuantity <= task.MaxQuantity
                    && task.MinTimeInHours <= task.MaxTimeInHours
                    && task.MinPoints <= task.MaxPoints,
                $"regatta task {task.ID} has an unsound range"
            );
        foreach (var race in definitions)
        {
            Require(m_items.Exists(item => item.Key == race.CurrencyKey), $"regatta {race.Key} has no currency");
            Require(race.MaxTasks <= RegattaTasksTabContainer.MOST_CARDS, $"regatta {race.Key} overfills the board");
            Require(
                brackets.Exists(row => row.Key == race.Key && row.StartRank == 1),
                $"regatta {race.Key} has no first prize"
            );
        }
        foreach (var bracket in brackets)
            Require(
                bracket.Rewards.Count <= RegattaGuildView.MOST_REWARDS
                    && bracket
                        .Rewards.OfType<ItemReward>()
                        .All(prize => m_items.Exists(item => item.Id == prize.ItemId)),
                $"the regatta's place {bracket.StartRank} has too many prizes, or an unknown one"
            );
        foreach (var plan in files.Json("config/regattas"))
        {
            var race = definitions.Find(row => row.Key == (string?)plan["DataKey"]);
            var rivals = plan["RivalScores"]!.Values<int>().ToList();
            Require(
                race?.PlayerTaskLimit * tasks.Average(task => task.MaxPoints) > rivals.Max(),
                "the server's regatta needs a definition by which a lone player can beat the residents"
            );
            var unpaid = brackets.Find(row => row.Key == race?.Key && row.Rewards is []);
            Require(
                unpaid is null || 2 * tasks.Min(task => task.MinPoints) > rivals[unpaid.StartRank - 2],
                "the regatta's last prize takes a lone player more than two easy tasks"
            );
        }
    }
}
