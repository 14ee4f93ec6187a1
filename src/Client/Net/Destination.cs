namespace Glyphora.Client;

/// <summary>
/// Where a request or a download goes, and who is named there as the caller. It is made in the game's thread, by
/// <see cref="JsonApiRequester.Locate"/>, and used in a worker thread.
/// </summary>
/// <param name="caller">
/// Given to the game server alone, because whoever knows the device can act for its player.
/// </param>
sealed class Destination(string url, (string Device, string Language)? caller = null)
{
    readonly Delivery delivery = Stage.One<Delivery>();
    readonly TimeProvider calendar = Stage.Current.Calendar;

    public string Url => url;

    /// <summary>Makes the source of a token that cancels a transfer after this time.</summary>
    public CancellationTokenSource Limit(TimeSpan time) => new(time, calendar);

    /// <summary>
    /// Sends a request and returns the whole answer. Throws an exception if the server refuses, or if the answer is too
    /// long.
    /// </summary>
    /// <param name="longest">The most bytes that the answer may have.</param>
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
        if (response.IsSuccessStatusCode)
            await response.Content.LoadIntoBufferAsync(longest, cancelled);
        await delivery.Bring(method, new(url), cancelled);
        return await response.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync(cancelled);
    }
}
