/*
 * Downloads content files over HTTP into one folder and reads them from there, each named by the
 * SHA-256 hash of its bytes. Read fetches a file that is absent or altered, and Fetch streams it
 * through Receive into a temporary file that is moved into place once size and hash match. Both
 * Fetch and FetchLatest run inside Try, which waits for the window to be active and repeats failed
 * attempts. No lock guards the folder.
 */
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Files that were downloaded from a server. A file only gets its final name when it is complete and its hash is correct.</summary>
sealed class ContentCache
{
    const int MaxAttempts = 4;

    /// <summary>
    /// Receive sets the time limit with its own token.
    /// </summary>
    static readonly HttpClient http = new(new SocketsHttpHandler { Proxy = SystemProxy.Instance }) { Timeout = Timeout.InfiniteTimeSpan };

    readonly string folder;
    readonly Uri server;

    public ContentCache(string folder, Uri server)
    {
        if (server.Scheme is not ("http" or "https")) throw new ArgumentException($"The server address {server} must begin with http or https.");
        this.folder = Directory.CreateDirectory(folder).FullName;
        this.server = server;
    }

    /// <summary>Waiting time before a failed download is tried again.</summary>
    internal static TimeSpan Pause { get; set; } = TimeSpan.FromSeconds(1);

    internal static TimeSpan ResponseTimeout { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Compares only the size, which needs no reading. Read checks the hash.
    /// </summary>
    public bool Has(ContentFile file) => new FileInfo(PathOf(file)) is { Exists: true } found && found.Length == file.Size;

    public async Task<byte[]> Read(ContentFile file)
    {
        if (!Has(file)) await Fetch(file);
        var bytes = await File.ReadAllBytesAsync(PathOf(file));
        if (ContentFile.Of(bytes) == file) return bytes;

        // The file on disk is corrupted: download it again.
        await Fetch(file);
        return await File.ReadAllBytesAsync(PathOf(file));
    }

    public Task Fetch(ContentFile file) => Try(async () =>
    {
        // The random part of the name keeps simultaneous downloads of one file from writing into
        // each other.
        var part = Path.Combine(folder, $"{file.Name}.{Guid.NewGuid():N}.part");
        try
        {
            await using (var target = File.Create(part)) await Receive(file, target);
            File.Move(part, PathOf(file), overwrite: true);
        }
        finally
        {
            // After a successful move nothing is left under this name, and the call does nothing.
            // After a failure it removes the incomplete file.
            File.Delete(part);
        }
        return true;
    });

    /// <summary>Returns the current catalog file of the server.</summary>
    public Task<ContentFile> FetchLatest() => Try(async () =>
    {
        var text = new byte[200];
        var length = 0;
        await foreach (var piece in Receive(ContentFile.LatestName))
        {
            // Checked before copying: with 150 bytes received, a piece of 60 would make 210 and is
            // refused.
            if (length + piece.Length > text.Length) throw new ContentException("The server did not send the name of a catalog.");
            piece.CopyTo(text.AsMemory(length));
            length += piece.Length;
        }
        return ContentFile.Parse(Encoding.ASCII.GetString(text, 0, length));
    });

    public void Remove(IEnumerable<ContentFile> files)
    {
        foreach (var file in files) File.Delete(PathOf(file));
    }

    public void KeepOnly(IEnumerable<ContentFile> files)
    {
        var names = files.Select(file => file.Name).ToHashSet();
        foreach (var path in Directory.EnumerateFiles(folder))
        {
            var name = Path.GetFileName(path);
            // Cutting at the first dot also catches leftover .part files, whose full name is never
            // in the set. Files with other names stay.
            if (!names.Contains(name) && ContentFile.IsName(name.Split('.')[0])) File.Delete(path);
        }
    }

    string PathOf(ContentFile file) => Path.Combine(folder, file.Name);

    static async Task<T> Try<T>(Func<Task<T>> attempt)
    {
        for (var count = 1; ; count++)
        {
            await Content.WhenFocused();
            try
            {
                return await attempt();
            }
            catch (Exception exception) when (exception is IOException or HttpRequestException or OperationCanceledException)
            {
                // ContentException is an IOException, so a wrong size or checksum is retried too.
                // The fourth failure is thrown after three pauses. Content.Fetch looks at the
                // inner exception to recognize a 404, so it must be passed on.
                if (count == MaxAttempts) throw new ContentException($"A download failed: {exception.Message}", exception);
                Log.Warning($"A download failed and will be repeated: {exception.Message}");
            }
            await Task.Delay(Pause);
        }
    }

    async Task Receive(ContentFile file, Stream target)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var length = 0L;
        await foreach (var piece in Receive(file.Name))
        {
            length += piece.Length;
            // Stops an overlong response before the excess reaches the disk.
            if (length > file.Size) throw new ContentException($"{file.Name} is longer than the expected {file.Size} bytes.");
            hash.AppendData(piece.Span);
            await target.WriteAsync(piece);
        }
        if (length < file.Size) throw new ContentException($"{file.Name} ended after {length} of {file.Size} bytes.");
        if (Convert.ToHexStringLower(hash.GetHashAndReset()) != file.Name) throw new ContentException($"{file.Name} has the wrong checksum.");
    }

    async IAsyncEnumerable<ReadOnlyMemory<byte>> Receive(string name)
    {
        using var silence = new CancellationTokenSource(ResponseTimeout);
        // Returns once the headers are there, so the body is streamed instead of held in memory.
        // The name replaces whatever follows the last slash of the server address.
        using var response = await http.GetAsync(new Uri(server, name), HttpCompletionOption.ResponseHeadersRead, silence.Token);
        response.EnsureSuccessStatusCode();
        await using var body = await response.Content.ReadAsStreamAsync(silence.Token);
        var buffer = new byte[81920];
        while (await body.ReadAsync(buffer, silence.Token) is > 0 and var count)
        {
            // The buffer is reused, so a piece is valid only until the next is requested.
            yield return buffer.AsMemory(0, count);
            // Restarts the limit after each piece: a long download may exceed ResponseTimeout in
            // total, but a silent server cancels the read, and Try repeats it.
            silence.CancelAfter(ResponseTimeout);
        }
    }
}
