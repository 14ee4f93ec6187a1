/*
 * Connects the milestones to the game: it registers their manager, puts their button into the
 * level and the lobby, and offers their popup among the automatic ones.
 */
using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.Milestones;

/// <summary>A hedgehog leads new players through five milestones. The reward for all of them is a portrait.</summary>
public sealed class MilestonesFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsNewUserMilestones;

    static NewUserMilestonesManager? Milestones => NewUserMilestonesManager.Instance;

    protected override void Register()
    {
        AddManager<NewUserMilestonesManager>();
        LevelScreen.Add(LevelEntry.Milestones, NewUserMilestonesButton.AddToLevel);
        Lobby.Add(LobbyEntry.Milestones, NewUserMilestonesButton.AddToLobby);
        AutoPopups.Add(PopupStep.Milestones, () => Milestones?.ShowIfDue() == true);
        // Without a manager this is true as well. With one, it takes an active chain and all the
        // stars.
        AvatarConfig.Members.IsLastWon = () =>
            Milestones is null or { IsFeatureActive: true, MilestonesCompleted: true };
        Facts.Tell("milestones", () => Milestones?.CompletedGoals);
    }
}
