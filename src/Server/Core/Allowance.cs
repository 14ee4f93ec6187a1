using System.Threading.RateLimiting;
using Microsoft.AspNetCore.RateLimiting;

namespace Glyphora.Server;

/// <summary>
/// How often strangers may use a route. It is far more than anybody needs who plays, however fast: a game asks some
/// thirty times in its first seconds, and a hundred times in a busy minute. What runs on the server's own machine may
/// ask as often as it likes.
/// </summary>
/// <param name="atOnce">How many requests a device may send at once.</param>
/// <param name="pause">After how many seconds it may send one more.</param>
/// <param name="neighbours">A network may send as much as so many devices.</param>
sealed class Allowance(int atOnce, double pause, int neighbours = 6)
{
    public static readonly Allowance Usual = new(150, 0.2, neighbours: 30); // a school plays behind one address

    // For what others see, or what costs much. A route names one of these by WithMetadata.
    public static readonly Allowance
        Message = new(15, 5), Invitation = new(10, 60), Club = new(5, 20 * 60), Code = new(10, 24 * 60 * 60 / 10);

    /// <summary>
    /// How many requests of one network are worked on at a time, and how many wait. Everybody takes turns at the
    /// records, so a flood keeps another player waiting for no more than these few.
    /// </summary>
    const int AtWork = 4, Waiting = 200;

    /// <summary>
    /// Puts the limits before the routes when the first stranger comes. They need timers, and a game's own server is to
    /// sleep while nobody asks.
    /// </summary>
    public static void HoldStrangersUp(IApplicationBuilder app) => app.Use(routes =>
    {
        var limited = new Lazy<RequestDelegate>(() =>
        {
            var strangers = app.New();
            strangers.UseRateLimiter();
            strangers.Run(routes);
            return strangers.Build();
        });
        return request => (Caller.NetworkOf(request) == null ? routes : limited.Value)(request);
    });

    public static void Limit(RateLimiterOptions options)
    {
        options.RejectionStatusCode = StatusCodes.Status429TooManyRequests; // the game tries again later
        options.GlobalLimiter = PartitionedRateLimiter.CreateChained(
            By((network, _) => RateLimitPartition.GetConcurrencyLimiter<object>(
                network, _ => new() { PermitLimit = AtWork, QueueLimit = Waiting })),
            By((network, request) => Of(request).Bucket((network, DeviceOf(request)), devices: 1)),
            By((network, request) => Of(request).NetworksBucket(network)));
    }

    static PartitionedRateLimiter<HttpContext> By(Func<string, HttpContext, RateLimitPartition<object>> limit) =>
        PartitionedRateLimiter.Create<HttpContext, object>(request => limit(Caller.NetworkOf(request)!, request));

    static Allowance Of(HttpContext request) => request.GetEndpoint()?.Metadata.GetMetadata<Allowance>() ?? Usual;

    /// <summary>One of 256 places for a network's devices: anybody can invent more than there is memory for.</summary>
    static byte DeviceOf(HttpContext request) =>
        (byte)$"{request.Request.Headers[Caller.DeviceHeader]}".GetHashCode();

    RateLimitPartition<object> NetworksBucket(string network) => Bucket(network, neighbours);

    RateLimitPartition<object> Bucket(object sender, int devices) =>
        RateLimitPartition.GetTokenBucketLimiter<object>((this, sender), _ => new()
        {
            TokenLimit = atOnce * devices,
            TokensPerPeriod = devices,
            ReplenishmentPeriod = TimeSpan.FromSeconds(pause),
        });
}
