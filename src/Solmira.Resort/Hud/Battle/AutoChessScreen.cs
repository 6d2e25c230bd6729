using Solmira.Common.Modes;
using Solmira.Resort.Economy.Gifts;

namespace Solmira.Resort.Hud.Battle;

/// <summary>The way back to the campaign, with the player's record there.</summary>
internal sealed partial class AutoChessScreen : UIScreen<IScreenController>
{
    internal required Button m_playButton;
    internal required Label m_matchesText;
    internal required Label m_winsText;
    internal required Label m_losesText;

    [Inject]
    private readonly IBattleSceneLoader m_battleMode = null!;

    [Inject]
    private readonly AutoChessPersistence m_record = null!;

    [Inject]
    private readonly ModeSwitch m_modeSwitch = null!;

    [Inject]
    private readonly LootBoxInfo.Factory m_lootBoxInfoFactory = null!;

    [Inject]
    private readonly LootBoxService m_lootBoxService = null!;

    /// <summary>A gift of one gem for a win, or of one coin for a loss.</summary>
    public void GiveRewards(bool isWin)
    {
        var reward = new ItemReward((int)(isWin ? ItemID.Hard_Currency : ItemID.Soft_Currency), 1);
        m_lootBoxService.AddLootBoxInQueue(m_lootBoxInfoFactory.CreateFalse(LootBoxInfo.GIFT, [reward], null, true));
    }

    protected override void OnInit() => m_playButton.Clicked += OpenAutoChess;

    protected override void OnBeforeShow() => SetInfos();

    private void SetInfos()
    {
        m_matchesText.Text = $"Matches Played: {m_record.GamesPlayed}";
        m_winsText.Text = $"Wins: {m_record.GamesWon}";
        m_losesText.Text = $"Losses: {m_record.GamesLoses}";
    }

    private void OpenAutoChess() => m_modeSwitch.Leave(m_battleMode.LoadBattleScene);
}
