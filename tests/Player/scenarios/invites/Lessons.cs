using Glyphora.Client.Features.Invitations;

namespace Glyphora.Player;

static class InvitationLessons
{
    /// <summary>The window of the invitations has opened by itself before.</summary>
    [Lesson(83)]
    static void Invited() => Glyphora.Engine.Stage.Settings.SetInt(TZInviteManager.FirstWindowShown, 1);
}
