using System.Text.Json.Nodes;
using Glyphora.Server.LiveEvents;

namespace Glyphora.Server.Lightning;

/// <summary>Remembers who has collected a run's reward, so that no second device pays it again.</summary>
sealed class LightningFeature : EventKind
{
    const string Rewarded = "rewarded";

    public static void Plug(Backend server) => server.Rota.Add("LightningLevels", new LightningFeature());

    public override void Shape(JsonObject data, Attendance player) => data[Rewarded] = IsRewarded(player);

    public override void Store(Body body, Attendance player)
    {
        if (body.Has(Rewarded) && body.Flag(Rewarded))
            player.Stored[Rewarded] = true;
    }

    static bool IsRewarded(Attendance player) => player.Stored.ContainsKey(Rewarded);
}
