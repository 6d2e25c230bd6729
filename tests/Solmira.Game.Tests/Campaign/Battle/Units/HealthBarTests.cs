using Solmira.Campaign.Battle.Units.Hud;

namespace Solmira.Game.Tests.Campaign.Battle.Units;

public sealed class HealthBarTests
{
    [Fact]
    public void LinesFollowTheMaximumAndOutlastDamage()
    {
        var bar = new HealthBar();
        (float Health, float Max, int Lines)[] steps =
        [
            (500, 500, 9),
            (120, 500, 9),
            (500, 600, 9),
            (560, 600, 11),
            (400, 400, 8),
        ];

        foreach (var (health, max, lines) in steps)
        {
            bar.UpdateHealthBar(health, max);
            Assert.Equal(lines, bar.LineCount);
        }
    }
}
