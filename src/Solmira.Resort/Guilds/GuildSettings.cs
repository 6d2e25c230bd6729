namespace Solmira.Resort.Guilds;

/// <summary>What the backend can tune about guilds.</summary>
internal static class GuildSettings
{
    extension(IOstrelSettings settings)
    {
        public int GuildCapacity => settings.Get("", "members_max_quantity", 50);
        public bool IsGuildVisitingEnabled => settings.Get("", "guild_friend_visiting_enabled", false);
        public int MinGuildNameLength => settings.Get("General", "min_guild_name_characters", 3);
        public int MaxGuildNameLength => settings.Get("General", "max_guild_name_characters", 20);
        public int MaxGuildSearchLength => settings.Get("", "max_char_guild_name", 20);
        public int MaxGuildDescriptionLength => settings.Get("", "max_char_guild_description", 60);
        public int MaxChatLineLength => settings.Get("", "message_char_limit", 80);
        public string GuildPriceJson => settings.Get("", "create_guild_request", """{"id": 1,"quantity": 200}""");
    }
}
