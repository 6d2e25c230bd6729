using Corvane.Models.Enums;
using Corvane.SDK;
using Newtonsoft.Json;
using Solmira.Resort.Economy.MissingItems;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Guilds.Screens.Create;

/// <summary>The charter, on which a guild is founded or its leader edits it.</summary>
internal sealed partial class CreateGuildTabContainer : GuildScreenTabContainer
{
    private const string BAD_NAME = "floating_text.name_guild_first";

    internal required TextField m_name;
    internal required TextField m_description;
    internal required Label m_guildAccessPolicy;
    internal required Label m_minLevel;
    internal required Label m_createQuantityText;
    internal required Image m_createQuantityIcon;
    internal required Button m_createButton;
    internal required Button m_confirmButton;
    internal required Button m_backButton;
    internal required Button m_gAPLeftButton;
    internal required Button m_gAPRightButton;
    internal required Button m_decreaseLevelButton;
    internal required Button m_increaseLevelButton;

    [Inject]
    private readonly IGuildManager m_guildManager = null!;

    [Inject]
    private readonly StorageManager m_storageManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly ScreenManager m_screenManager = null!;

    [Inject]
    private readonly BuyMissingItemScreenController.Factory m_missingItems = null!;

    [Inject]
    private readonly IInAppShop m_inAppShop = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly IOstrelSettings m_settings = null!;

    [Inject]
    private readonly IJsonNetConverter m_converter = null!;

    private CreateRequirement m_createRequirement = new();
    private int m_currentMinLevel;
    private GuildAccessPolicy m_currentGuildAccessPolicy;

    public override GuildScreenTabType TabType => GuildScreenTabType.CREATE;

    /// <summary>The guild to edit, set before the panel is enabled; null to found one.</summary>
    public Guild? Guild { get; set; }

    public override void SetEnabled(bool byRefresh)
    {
        base.SetEnabled(byRefresh);
        (m_name.MaxLength, m_description.MaxLength) = (
            m_settings.MaxGuildNameLength,
            m_settings.MaxGuildDescriptionLength
        );
        (m_name.Text, m_description.Text) = (Guild?.Name ?? "", Guild?.Description ?? "");
        SetMinLevel(Guild?.MinLevel ?? 1);
        SetPolicy(Guild?.AccessPolicy ?? GuildAccessPolicy.PRIVATE);
        m_createButton.Node.SetActive(Guild is null);
        m_confirmButton.Node.SetActive(Guild is not null);
        m_backButton.Node.SetActive(Guild is not null);
        if (Guild is null)
            ShowPrice();
    }

    public override void SetDisabled()
    {
        base.SetDisabled();
        Guild = null;
    }

    protected override void OnCreate()
    {
        m_createButton.Clicked += Create;
        m_confirmButton.Clicked += Edit;
        m_backButton.Clicked += SetDisabled;
        m_gAPLeftButton.Clicked += TogglePolicy;
        m_gAPRightButton.Clicked += TogglePolicy;
        m_decreaseLevelButton.Clicked += () => SetMinLevel(m_currentMinLevel - 1);
        m_increaseLevelButton.Clicked += () => SetMinLevel(m_currentMinLevel + 1);
    }

    private void ShowPrice()
    {
        m_createRequirement = m_converter.Deserialize<CreateRequirement>(m_settings.GuildPriceJson)!;
        m_createQuantityText.Text = $"{m_createRequirement.Quantity:N0}";
        m_createQuantityIcon.Sprite = m_assetService.GetItemSprite(m_itemManager.GetItem(m_createRequirement.Id));
    }

    private void SetMinLevel(int level)
    {
        (m_currentMinLevel, m_minLevel.Text) = (level, $"{level}");
        m_decreaseLevelButton.AllowIf(level > 1, "greyed.lowest_level");
    }

    private void SetPolicy(GuildAccessPolicy policy) =>
        (m_currentGuildAccessPolicy, m_guildAccessPolicy.Text) = (policy, m_i18N.CaptionOf(policy));

    private void TogglePolicy() =>
        SetPolicy(
            m_currentGuildAccessPolicy == GuildAccessPolicy.PRIVATE
                ? GuildAccessPolicy.PUBLIC
                : GuildAccessPolicy.PRIVATE
        );

    private void Create()
    {
        var (name, item, price) = (m_name.Text, m_createRequirement.Id, m_createRequirement.Quantity);
        if (
            name.Length < m_settings.MinGuildNameLength
            || string.IsNullOrWhiteSpace(name)
            || CorvaneSDK.LanguageFilterController.IsWordBanned(name)
        )
            m_announcer.Refuse(BAD_NAME);
        else if (m_storageManager.GetItemAmount(item) >= price)
            Found(item, price);
        else if (item == (int)ItemID.Hard_Currency)
            m_inAppShop.Open();
        else if (!m_screenManager.IsShown<BuyMissingItemScreen>())
            m_missingItems.Offer([new ItemRequirement(item, price)], Create, ActionType.CreateGuild);
    }

    private void Found(int item, int price)
    {
        Screen.ShowInternalLoading();
        m_guildManager.CreateGuild(
            _ =>
            {
                m_storageManager.RemoveItem(item, price, ActionType.CreateGuild, AnalyticsOrigin.Guild);
                Screen.UpdateTabs(autoSelectingTab: true, refreshTab: false);
            },
            () => Screen.ShowFailure(Create, "screen.guild.create_guild.error_description"),
            m_name.Text,
            m_description.Text,
            "",
            m_currentMinLevel,
            m_currentGuildAccessPolicy
        );
    }

    private void Edit()
    {
        if (Guild is not { } guild)
            return;
        if (string.IsNullOrWhiteSpace(m_name.Text))
        {
            m_announcer.Refuse(BAD_NAME);
            return;
        }
        Screen.ShowInternalLoading();
        if (m_name.Text == guild.Name)
            EditDetails(guild, wasUpdated: false);
        else
            m_guildManager.UpdateGuildName(() => EditDetails(guild, wasUpdated: true), FailEdit, guild.Id, m_name.Text);
    }

    private void EditDetails(Guild guild, bool wasUpdated)
    {
        var isRedescribed = m_description.Text != guild.Description;
        if (!isRedescribed && (m_currentMinLevel, m_currentGuildAccessPolicy) == (guild.MinLevel, guild.AccessPolicy))
            FinishEdit(wasUpdated);
        else
            m_guildManager.UpdateGuild(
                () => FinishEdit(wasUpdated: true),
                FailEdit,
                guild.Id,
                m_description.Text,
                "",
                m_currentMinLevel,
                m_currentGuildAccessPolicy,
                fireSignal: isRedescribed
            );
    }

    private void FinishEdit(bool wasUpdated)
    {
        m_guildManager.NeedUpdate |= wasUpdated;
        Screen.UpdateTabs(autoSelectingTab: true, refreshTab: false);
    }

    private void FailEdit() => Screen.ShowFailure(Edit, "screen.guild.update_guild.error_description");

    private sealed class CreateRequirement
    {
        [JsonProperty("id")]
        public int Id { get; init; }

        [JsonProperty("quantity")]
        public int Quantity { get; init; }
    }
}
