namespace Solmira.Common.Platform.Analytics;

/// <summary>The service that measures play sessions. It receives no events.</summary>
public interface IGameAnalytics
{
    /// <summary>Only has an effect before <see cref="Initialize"/>.</summary>
    void SetCustomId(string userId);

    void Initialize();
}
