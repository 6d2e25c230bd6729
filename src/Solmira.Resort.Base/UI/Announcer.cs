using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Feedback;

namespace Solmira.Resort.UI;

/// <summary>Tells the player something in a floating text.</summary>
internal sealed class Announcer(
    FloatingText.PoolManager floatingTexts,
    I18N i18N,
    IItemManager items,
    AssetService assets,
    AudioManager audio
)
{
    /// <summary>Where it rises from: just below a screen's ribbon, clear of what the player has in hand.</summary>
    private static readonly Vector2 s_place = new(0, 230);
    private static readonly AudioEvent s_refusal = new("play_ui_refuse");

    public void Say(string key, params ReadOnlySpan<object?> parameters) => Show(new(i18N.Get(key, parameters)));

    /// <summary>Says why something that the player has asked for cannot be.</summary>
    public void Refuse(string key, params ReadOnlySpan<object?> parameters) =>
        RefuseVerbatim(i18N.Get(key, parameters));

    public void RefuseVerbatim(string text) => ShowRefusal(new(text));

    public void RefuseAt(Vector2 worldPosition, string key, params ReadOnlySpan<object?> parameters) =>
        ShowRefusal(new(i18N.Get(key, parameters), worldPosition, IsWorldPosition: true) { FontSize = 44 });

    /// <summary>Such as "+3 Planks", beside their picture.</summary>
    public void SayGained(int amount, string name, Sprite? icon) => Show(new($"+{amount:N0} {name}") { Icon = icon });

    /// <summary>The items among some rewards three to a line, beside the picture of the first.</summary>
    public void SayGained(IEnumerable<Reward> rewards)
    {
        var gains = rewards
            .OfType<ItemReward>()
            .Select(reward => (Item: items.GetItem(reward.ItemId), reward.Quantity))
            .ToList();
        var lines = gains
            .Select(gain => $"+{gain.Quantity:N0} {gain.Item.Name}")
            .Chunk(3)
            .Select(line => string.Join("  ", line));
        if (gains is [var first, ..])
            Show(new(string.Join('\n', lines)) { Icon = assets.GetItemSprite(first.Item) });
    }

    private void ShowRefusal(FloatingText.Data data)
    {
        audio.PostEvent(s_refusal);
        Show(data);
    }

    private void Show(FloatingText.Data data) =>
        floatingTexts.Create(
            data with
            {
                Position = data.IsWorldPosition ? data.Position : s_place,
                HasPlate = true,
                ReplacesRepeat = true,
            }
        );
}
