namespace Corvane.Models;

/// <summary>What the server hosts beside the backend operations, as paths to append to its address.</summary>
public static class HostPaths
{
    /// <summary>The content host: the maintenance file, and a folder of ZIP files for each bucket.</summary>
    public const string CDN = "/cdn";

    /// <summary>A flat JSON object of texts, without an envelope.</summary>
    public const string REMOTE_SETTINGS = "/remote-settings.json";

    public const string PRIVACY_POLICY = "/privacy";
    public const string TERMS_OF_SERVICE = "/terms";
    public const string STORE_PAGE = "/update";
    public const string FEEDBACK = "/feedback";
    public const string HELP = "/help";
    public const string NEWS = "/news";
    public const string STORE = "/store";

    /// <summary>The document id of the word lists that ship with the game.</summary>
    public const string WORD_LIST_DOCUMENT = "solmira-word-lists-forbidden-and-replace-v01";

    /// <summary>The header, and its value, with which the content host marks this game's files.</summary>
    public const string PROVENANCE_HEADER = "x-amz-meta-from";
    public const string PROVENANCE = "solmira-content";
}
