using System.Data;

namespace Corvane.Server.Storage;

/// <summary>Everything stored, reachable only inside a transaction.</summary>
internal sealed class Tables(IDbConnection sql)
{
    public PlayerTable Players { get; } = new(sql);
    public DeviceTable Devices { get; } = new(sql);
    public SaveTable Saves { get; } = new(sql);
    public AttributeTable Attributes { get; } = new(sql);
    public GuildTable Guilds { get; } = new(sql);
    public ChatTable Chat { get; } = new(sql);
    public RegattaTable Regattas { get; } = new(sql);
    public SocialTable Social { get; } = new(sql);
    public PurchaseTable Purchases { get; } = new(sql);
    public EventTable Events { get; } = new(sql);
    public MessageTable Messages { get; } = new(sql);
    public UploadTable Uploads { get; } = new(sql);
}
