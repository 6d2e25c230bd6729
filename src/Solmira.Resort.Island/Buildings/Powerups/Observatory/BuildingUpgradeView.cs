namespace Solmira.Resort.Buildings.Powerups.Observatory;

/// <summary>A power-up's icon with a value.</summary>
internal class BuildingUpgradeView : Component
{
    internal required Image m_upgradeIcon;
    internal required Label m_currentUpgradeValueText;

    public static Node Template() =>
        Kit.Row(Kit.Icon(out var icon, 34), Kit.Text(Theme.Subheading with { Size = 24 }, out var value))
            .Gap(4)
            .Justified(Align.Start)
            .Wide(118)
            .With(new BuildingUpgradeView { m_upgradeIcon = icon, m_currentUpgradeValueText = value });

    public void Setup(Sprite icon, string text) =>
        (m_upgradeIcon.Sprite, m_currentUpgradeValueText.Text) = (icon, text);
}
