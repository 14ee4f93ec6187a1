namespace Glyphora.Client;

/// <summary>
/// Where a request or a download goes, and what is said there of who asks. It is made in the game's thread, by
/// <see cref="JsonApiRequester.Locate"/>, and handed to the worker.
/// </summary>
/// <param name="caller">For the game server alone: whoever knows the device can act for its player.</param>
sealed class Destination(string url, (string Device, string Language)? caller = null)
{
    public string Url => url;

    /// <summary>The whole answer. One that refuses is an exception, and so is one that is too long.</summary>
    /// <param name="longest">In bytes.</param>
    public async Task<byte[]> Send(HttpMethod method, HttpContent? content, int longest, CancellationToken cancelled)
    {
        if (url is "" or ['/', ..])
            throw new HttpRequestException("there is no game server");

        using var request = new HttpRequestMessage(method, url) { Content = content };
        if (caller is var (device, language))
        {
            request.Headers.Add("X-Device", device);
            request.Headers.Add("Accept-Language", language);
        }

        using var response = await (caller == null ? Transfers.Http : Transfers.Direct)
            .SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancelled);
        await response.EnsureSuccessStatusCode().Content.LoadIntoBufferAsync(longest, cancelled);
        return await response.Content.ReadAsByteArrayAsync(cancelled);
    }
}
