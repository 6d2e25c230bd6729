namespace Solmira.Campaign.Battle.Effects.Projectiles;

/// <summary>Finds the projectile templates, and lends out projectiles. One whose node is switched off is free again.</summary>
internal sealed class ProjectilePool(Container container, AssetService assetService)
{
    private readonly Dictionary<string, Func<Node>?> m_templates = [];
    private readonly Dictionary<Func<Node>, List<Projectile>> m_projectiles = [];

    /// <summary>Null for an empty or unknown key.</summary>
    public Func<Node>? FindTemplate(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return null;
        if (!m_templates.TryGetValue(key, out var template))
            m_templates[key] = template = assetService.GetProjectile(key);
        return template;
    }

    /// <summary>A projectile at its launch point, to be launched at once.</summary>
    public Projectile Take(Func<Node> template, Vector2 position)
    {
        if (!m_projectiles.TryGetValue(template, out var made))
            m_projectiles[template] = made = [];
        var projectile = made.Find(static projectile => !projectile.Node.IsActiveSelf);
        if (projectile is null)
            made.Add(projectile = container.Instantiate<Projectile>(template()));
        projectile.Node.Position = position;
        projectile.Node.SetActive(true);
        return projectile;
    }
}
