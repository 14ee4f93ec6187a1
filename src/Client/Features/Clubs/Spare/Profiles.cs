/*
 * Fixes "m_id" as the key under which KeyedRecords finds a player's id in a list, and passes
 * single additions and removals on by id.
 */
using static Glyphora.Client.EncodableModel;

namespace Glyphora.Client.Features.Clubs.Spare;

/// <summary>Players from lists that name them by "m_id".</summary>
public sealed class Profiles : KeyedRecords<Profile>
{
    public void Update(List<object?>? list, TemplateModel source = TemplateModel.Server) => Fill(list, "m_id", source);

    public void AddProfile(int id, Profile? profile) => AddOrMerge(id, profile);

    public void RemoveKnownProfile(int id) => Remove(id);
}
