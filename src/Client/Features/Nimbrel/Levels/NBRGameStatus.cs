using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Which sets of pictures the player has seen. No set comes again before all others had their turn.</summary>
public sealed class NBRGameStatus : EventProgression
{
    const string STATUS_KEY = "nbr_game_status";
    const string SEEN_KEY = "seen_img_sets";

    public List<int> SeenImageSets { get; private set; } = [];

    public override void LoadFromJSON()
    {
        var stored = Read<Dictionary<string, List<int>>>(STATUS_KEY)?.GetValueOrDefault(SEEN_KEY) ?? [];
        SeenImageSets = [.. stored.Where(set => set >= 0 && set < NBRData.Current.ImageSets.Count).Distinct()];
    }

    public override void SaveToJSON() =>
        Write(STATUS_KEY, new Dictionary<string, List<int>> { [SEEN_KEY] = SeenImageSets });
}
