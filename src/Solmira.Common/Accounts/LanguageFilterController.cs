/*
 * Checks names against two lists that come from a spreadsheet. Initialize stores the sheet and tab
 * names and calls UpdateList, which downloads the replacement tab, then the forbidden words, and
 * at last calls Finish to tell everyone who waits. IsWordBanned runs a name through CleanWord,
 * which applies the replacement pairs, and looks the result up in m_badWords. A download that
 * fails leaves the words already loaded in place.
 */
using Corvane.Http;
using Corvane.Models;
using Corvane.SDK;

namespace Solmira.Common.Accounts;

/// <summary>
/// Tells whether a name is foul. It downloads two tabs of a spreadsheet: the forbidden words, and the replacements that
/// undo the usual disguises.
/// </summary>
public sealed class LanguageFilterController
{
    private const string DEFAULT_SHEET = HostPaths.WORD_LIST_DOCUMENT;
    private const string WORD_TAB = "Forbidden";
    private const string REPLACE_TAB = "Replace";
    /// <summary>
    /// Bounds CleanWord twice: in the number of replacements, and in how many times longer than the
    /// given word the text may grow.
    /// </summary>
    private const int MAX_ITERATIONS = 100;
    private const string BLANK = " ";
    private const string READ_AS_BLANKS = "\t\n\v\f\r\"";

    private string m_sheetID = "";
    private string m_wordTab = "";
    private string m_replaceTab = "";
    private List<(string From, string To)> m_stringReplaces = [];
    private HashSet<string> m_badWords = [];
    private Action<bool>? m_onRequestComplete;
    private bool m_downloadingData;

    /// <summary>
    /// Also false after a successful download whose word tab had no usable rows.
    /// </summary>
    public bool CanCheckWord => m_badWords.Count > 0;

    public void Initialize(Action<bool>? onInitComplete = null) =>
        Initialize(DEFAULT_SHEET, WORD_TAB, REPLACE_TAB, onInitComplete);

    /// <summary>Starts with the spreadsheet that the remote settings name.</summary>
    public void Initialize(IOstrelSettings settings) =>
        Initialize(settings.Get("", "foul_language_sheet_default", DEFAULT_SHEET), WORD_TAB, REPLACE_TAB);

    public void Initialize(string sheetID, string wordTab, string replaceTab, Action<bool>? onInitComplete = null)
    {
        (m_sheetID, m_wordTab, m_replaceTab) = (sheetID, wordTab, replaceTab);
        UpdateList(onInitComplete);
    }

    /// <summary>Downloads both tabs, or joins the download that is running.</summary>
    public void UpdateList(Action<bool>? onComplete = null)
    {
        if (Array.Exists([m_sheetID, m_wordTab, m_replaceTab], string.IsNullOrWhiteSpace))
        {
            Log.Error("[LanguageFilterController].[UpdateList] Attempted to Update List before calling Initialize.");
            return;
        }
        // Callers add up in one delegate, so those who come during a download are answered
        // together by Finish.
        m_onRequestComplete += onComplete;
        if (m_downloadingData)
            return;
        m_downloadingData = true;
        // The replacements come first because CanCheckWord turns true with the words: on the first
        // load no name is checked before its pairs are there.
        Download(m_replaceTab, "replace list", OnReplaceListRequestFinished);
    }

    /// <summary>Whole words match, and so does the whole name without its blanks. False until the lists are there.</summary>
    public bool IsWordBanned(string word)
    {
        if (!CanCheckWord)
        {
            Log.Error(
                "[LanguageFilterController].[IsWordBanned] Bad words list was not initialized properly. Call Initialize."
            );
            return false;
        }
        // Three readings are tried. "b a d" is caught once joined to "bad", and the joined text is
        // cleaned again because joining can bring together a disguise of several letters. A name
        // that cleans to nothing counts as banned.
        var cleaned = CleanWord(word);
        var joined = cleaned.Replace(BLANK, "");
        return joined == ""
            || cleaned.Split(BLANK).Any(m_badWords.Contains)
            || m_badWords.Contains(joined)
            || m_badWords.Contains(CleanWord(joined));
    }

    /// <summary>The word in lower case and without its disguises; empty if the replacements never come to an end.</summary>
    public string CleanWord(string word)
    {
        var text = word.ToLowerInvariant();
        // Passes repeat until one changes nothing, since one pair can produce text that an earlier
        // pair matches. With the pair "4" to "a", "B4d" becomes "bad" in the first pass and the
        // second ends the loop.
        for (int count = 0, countBefore = -1; count > countBefore; )
        {
            countBefore = count;
            foreach (var (from, to) in m_stringReplaces)
            {
                while (text.Contains(from))
                {
                    // With a pair "a" to "aa", the word "a" may reach 100 characters, so the
                    // seventh turn, at 128, gives up.
                    text = text.Replace(from, to);

                    // A pair that doubles the text would use up the memory long before its hundredth turn.
                    if (++count <= MAX_ITERATIONS && text.Length <= word.Length * MAX_ITERATIONS)
                        continue;
                    Log.Error(
                        $"[LanguageFilterController].[CleanWord] Failed trying to clean word, too many iterations for word :{text}. Check the Replace tab on the spreadsheet!"
                    );
                    return "";
                }
            }
        }
        return text;
    }

    /// <summary>The rows below the header, each without its outer quotes.</summary>
    private static IEnumerable<string> Rows(string csv) =>
        csv.Split('\n').Skip(1).Where(line => line.Length > 2).Select(line => line[1..^1]);

    private void OnReplaceListRequestFinished(string csv)
    {
        // Starting afresh keeps a repeated download from piling up pairs. The row "4","a" arrives
        // here as 4","a and splits into its two cells. An empty source or a pair of equals would
        // match forever, so both are skipped.
        m_stringReplaces = [.. READ_AS_BLANKS.Select(character => (character.ToString(), BLANK))];
        foreach (var row in Rows(csv.ToLowerInvariant()))
            if (row.Split("\",\"", StringSplitOptions.TrimEntries) is [not "" and var from, var to, ..] && from != to)
                m_stringReplaces.Add((from, to == "" ? BLANK : to));
        Download(m_wordTab, "bad words", OnBadWordsRequestFinished);
    }

    private void OnBadWordsRequestFinished(string csv)
    {
        m_badWords = [.. Rows(csv)];
        Finish(true);
    }

    private void Download(string tab, string what, Action<string> read)
    {
        var address = new Uri(
            $"{CorvaneSDK.CorvaneSDKSettings.SpreadsheetHost}/spreadsheets/d/{Uri.EscapeDataString(m_sheetID)}/gviz/tq?tqx=out:csv&sheet={Uri.EscapeDataString(tab)}"
        );
        WebRequestRunner.SendWebRequest(
            Defaults.WebRequestFactory.Create(new RequestData(address, HttpMethod.Get, null, Defaults.Timeout)),
            OnAnswer
        );

        void OnAnswer(IWebRequest answer)
        {
            // Both values are read before the request is disposed of.
            var (status, body) = (answer.ResponseCode, answer.DownloadDataAsText);
            answer.Dispose();
            if (status == 200)
            {
                read(body);
                return;
            }
            Log.Error(
                $"[LanguageFilterController].[{read.Method.Name}] Error downloading {what}. Response:{status}\nData:{body}"
            );
            Finish(false);
        }
    }

    private void Finish(bool success)
    {
        // The state is cleared before the callbacks run, so one of them may start a new download.
        var waiting = m_onRequestComplete;
        (m_downloadingData, m_onRequestComplete) = (false, null);
        waiting?.Invoke(success);
    }
}
