/*
 * Fetches a ZIP file over HTTP and keeps one unpacked version of it in the cache folder. Start
 * sends the request, checks the status and the provenance header, takes the version from the ETag
 * and calls Install. Install does nothing if the cache already matches the archive; otherwise it
 * clears the cache, unpacks into a draft folder and renames that to the version. Failures in these
 * checks and in the installation end up in the Exception property, which the caller must read once
 * the wait is over.
 */
using System.IO.Compression;
using Corvane.Http;
using Corvane.Models;

namespace Solmira.Common.Startup.Content;

/// <summary>The content host does not have the file.</summary>
public sealed class ForbiddenHttpRequestException(string message) : HttpRequestException(message);

/// <summary>Downloads one ZIP file and unpacks it into a folder named after its ETag, in place of all older versions.</summary>
public sealed class ContentDownloader(string url, string cachePath)
{
    private const string FROM_HEADER_KEY = HostPaths.PROVENANCE_HEADER;
    private const string FROM_HEADER_VALUE = HostPaths.PROVENANCE;
    private const string ETAG_HEADER_KEY = "etag";
    /// <summary>
    /// Counts the character at each end that ReadVersion cuts off, so a version has 32 characters.
    /// </summary>
    private const int ETAG_LENGTH = 34;
    private const int OK = 200;
    private const int FORBIDDEN = 403;

    // No version has a dot in its name.
    private const string DRAFT_FOLDER = "unpacking.tmp";

    /// <summary>Why the download failed, if it did.</summary>
    public Exception? Exception { get; private set; }

    public IEnumerator<Wait> Start()
    {
        using var request = Defaults.WebRequestFactory.Create(
            new(new Uri(url), HttpMethod.Get, null, Defaults.Timeout)
        );
        // Stands outside the try block because C# forbids yield return in a try that has a catch.
        yield return Wait.For(request.Send());
        try
        {
            // Runs before Install, so that an error page or an answer from elsewhere never
            // replaces the cached content.
            CheckOrigin(request);
            Install(ReadVersion(request), request.DownloadData);
        }
        catch (Exception failure)
        {
            // Kept for the caller instead of thrown, so that DownloadLoadingOperation can choose
            // between a second attempt and a failure.
            Exception = failure;
        }
    }

    private static void CheckOrigin(IWebRequest answer)
    {
        if (answer.ResponseCode != OK)
        {
            var message = $"Status code expected to be '{OK}' but was '{answer.ResponseCode}'.";
            // Status 403 gets a type of its own because DownloadLoadingOperation answers it by
            // trying the common address.
            throw answer.ResponseCode == FORBIDDEN
                ? new ForbiddenHttpRequestException(message)
                : new HttpRequestException(message);
        }
        if (Header(answer, FROM_HEADER_KEY) is not FROM_HEADER_VALUE and var from)
            throw BadHeader(FROM_HEADER_KEY, $"be '{FROM_HEADER_VALUE}' but was '{from}'");
    }

    private static string ReadVersion(IWebRequest answer)
    {
        var tag = Header(answer, ETAG_HEADER_KEY);
        // Checked before the slice below, which needs at least two characters.
        if (tag.Length != ETAG_LENGTH)
            throw BadHeader(ETAG_HEADER_KEY, $"have length of '{ETAG_LENGTH}' but was '{tag.Length}'");

        // The version becomes a folder's name, and the cache reads all names in lower case.
        var version = tag[1..^1];
        // With no dots or separators, the version is one plain folder name under the cache and
        // cannot equal DRAFT_FOLDER.
        return version.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_')
            ? version.ToLowerInvariant()
            : throw BadHeader(ETAG_HEADER_KEY, $"hold only letters, digits, '-' and '_' but was '{tag}'");
    }

    private static string Header(IWebRequest answer, string name) =>
        answer.GetResponseHeader(name)
        ?? throw new HttpRequestException($"Request headers does not contains '{name}'.");

    private static HttpRequestException BadHeader(string name, string expectation) =>
        new($"Request header '{name}' expected to {expectation}.");

    private static void Unpack(byte[] zip, string folder)
    {
        using var archive = new ZipArchive(new MemoryStream(zip));
        foreach (var entry in archive.Entries)
        {
            // GetFullPath resolves ".." parts, so an entry such as "../x" ends up outside the
            // folder and is refused. The separator in the comparison matters too: without it, a
            // sibling whose name merely begins with the folder's name would pass. The folder must
            // be a full path.
            var target = Path.GetFullPath(entry.FullName.ToLowerInvariant(), folder);
            if (!target.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal))
                throw new InvalidDataException($"The entry '{entry.FullName}' lies outside its folder.");
            // An archive need not list its folders, so the parent is made for each file.
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            entry.ExtractToFile(target, overwrite: true);
        }
    }

    private static bool Holds(string file, ZipArchiveEntry entry)
    {
        using var expected = entry.Open();
        using var bytes = new MemoryStream();
        expected.CopyTo(bytes);
        return File.Exists(file) && File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes.ToArray());
    }

    /// <summary>Every file is compared, so that a damaged cache is replaced.</summary>
    private bool IsInstalled(string version, byte[] zip)
    {
        // The recorded version and the content of each entry must match. A missing file counts as
        // a difference, but extra files in the folder go unnoticed.
        var latest = Path.Combine(cachePath, CacheManagerExtensions.LATEST_FILE);
        using var archive = new ZipArchive(new MemoryStream(zip));
        return File.Exists(latest)
            && File.ReadAllText(latest) == version
            && archive.Entries.All(entry =>
                Holds(Path.Combine(cachePath, version, entry.FullName.ToLowerInvariant()), entry)
            );
    }

    private void Install(string version, byte[] zip)
    {
        var versionFolder = Path.Combine(cachePath, version);
        if (IsInstalled(version, zip))
            return;
        // Removes everything under the cache path, so no two kinds of content may share one.
        if (Directory.Exists(cachePath))
            Directory.Delete(cachePath, recursive: true);

        // The version folder appears whole or not at all, even if the game is killed meanwhile.
        var draft = Directory.CreateDirectory(Path.Combine(cachePath, DRAFT_FOLDER)).FullName;
        try
        {
            // Written before the version folder exists. If the game stops in between, the next run
            // finds the entries' files missing and installs again.
            File.WriteAllText(Path.Combine(cachePath, CacheManagerExtensions.LATEST_FILE), version);
            Unpack(zip, draft);
            Directory.Move(draft, versionFolder);
        }
        catch
        {
            // Only the draft is cleared away; the older versions are already gone by now. The
            // rethrown error reaches Start.
            Directory.Delete(draft, recursive: true);
            throw;
        }
    }
}
