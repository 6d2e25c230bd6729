using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>A heart for each retry that the stage offers; the spent ones come first and are empty.</summary>
internal sealed class HeartRow : Component
{
    [Inject]
    private readonly BattleStageManager m_stageManager = null!;

    internal required float m_heartSize;

    public static Node Template(float heartSize) =>
        Kit.Row().Named("Hearts").Gap(0).With(new HeartRow { m_heartSize = heartSize });

    public void Show(int retriesUsed)
    {
        foreach (var heart in Node.Children.ToList())
            heart.Destroy();

        var spent = m_stageManager.TutorialMode ? 0 : retriesUsed;
        for (var i = 0; i < m_stageManager.CurrentStage.StageData.Retries; i++)
            Node.Add(Kit.Icon(i < spent ? "heart-empty" : "heart", m_heartSize));
    }
}
