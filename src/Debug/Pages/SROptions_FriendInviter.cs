namespace Glyphora.Debug;

[Page("Friend Inviter")]
public sealed class SROptions_FriendInviter : VelmoraSROptionsParent<SROptions_FriendInviter>
{
}
