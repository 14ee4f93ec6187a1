namespace Glyphora.Debug;

[Page("Resets")]
public sealed class SROptions_Resets : VelmoraSROptionsParent<SROptions_Resets>
{
    /// <summary>Lets the server forget who invited the player, and whom they have invited.</summary>
    [Option("Friend Inviter", "Reset Invites")]
    public void ResetInvites() =>
        App.NetworkManager.DoPost($"/api/word/resets/{App.Player.Id}/recruits", null, onComplete: null);
}
