using static Glyphora.Client.EncodableModel;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Records by their ids, in the order in which they came. A record that comes again is merged into the known object, so
/// that a screen that shows it has the new values.
/// </summary>
public abstract class KeyedRecords<T> : OrderedDictionary<int, T> where T : EncodableModel, new()
{
    public void AddOrMerge(int id, T? record)
    {
        if (record != null && !TryAdd(id, record))
            this[id].Merge(record);
    }

    /// <summary>
    /// Adds the records of a list. Known records that the list doesn't name stay, and entries without an id are left
    /// out.
    /// </summary>
    protected void Fill(List<object?>? list, string idKey, TemplateModel source, int excludedId = -1)
    {
        foreach (var entry in JsonDictionary.Each(list))
        {
            if (entry.GetInt(idKey) is > 0 and var id && id != excludedId)
                AddOrMerge(id, Decoded<T>(entry.Data, source));
        }
    }
}

public sealed class Guilds : KeyedRecords<Guild>
{
    public void Update(List<object?>? list, TemplateModel source = TemplateModel.Server) => Fill(list, "id", source);

    public void AddGuild(int id, Guild? guild) => AddOrMerge(id, guild);

    public void RemoveKnownGuild(int id) => Remove(id);
}

public sealed class GuildMembers : KeyedRecords<Profile>
{
    public void UpdateMembers(List<object?>? list, TemplateModel source = TemplateModel.Server, int excludedId = -1) =>
        Fill(list, "id", source, excludedId);

    public void UpdateMembers(IEnumerable<GuildJoinRequest> requests)
    {
        foreach (var request in requests)
            AddOrMerge(request.Sender.ServerId, request.Sender);
    }

    public override string ToString() =>
        $"[GuildMembers] {Json.Write(this.ToDictionary(member => member.Key, member => member.Value.Encode()))}";
}
