/*
 * Connects the portraits to the rest of the client. Register adds the two managers, the pictures,
 * the lobby entries and the live event, then publishes facts about their state. The facts and the
 * list of unlocked portraits are given as functions that look up the managers when called, so they
 * follow the current state and cope with a manager that isn't there.
 */
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Portraits;

/// <summary>
/// The golden currency that players win uncovers portraits, one collection at a time. Players can wear them instead of
/// a face.
/// </summary>
public sealed class PortraitsFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsPortraitCollection;

    static LinePickup? Key => PortraitCollectionEventHandler.Instance?.Key.Piece;

    protected override void Register()
    {
        AddManager<TZPortraitDataController>();
        AddManager<EMGPortraitCollectionController>();
        PortraitArt.Register();
        AvatarConfig.Members.UnlockedPortraits = () =>
            TZPortraitDataController.Instance?.GetAllUnlockedPortraits() ?? [];
        Lobby.Add(LobbyEntry.Face, PortraitButtons.BuildEntry);
        Lobby.Add(LobbyEntry.PortraitEvent, PortraitButtons.BuildEvent);
        TavroEventsController.Add<PortraitCollectionEventHandler>(PortraitCollectionEventHandler.EVENT_ID);

        Facts.Tell("portraits", () => TZPortraitDataController.Instance?.GetAllUnlockedPortraits().Count);
        Facts.Tell("portrait period", () =>
            EMGPortraitCollectionController.Instance?.CurrentProgress?.ChosenCollection);
        Facts.Tell("portrait worn", () => LeaguesManager.DAO?.MyProfile.Portrait_ID);
        Facts.Tell("portrait keys", () => PortraitCollectionEventHandler.Instance?.CurrentKeys);
        // Without a key, Key?.Line is null and matches no line. This list is then empty, and the
        // next one holds every word still hidden.
        Facts.Tell("portrait key", () => Words(line => line == Key?.Line));
        Facts.Tell("keyless words", () => Words(line => line != Key?.Line));
    }

    static string[] Words(Func<LineWord, bool> suits) =>
        [.. (WordRegion.Instance?.Lines ?? []).Where(line => !line.IsShown && suits(line)).Select(line => line.Answer)];
}
