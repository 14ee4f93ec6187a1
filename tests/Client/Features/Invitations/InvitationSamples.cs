using Glyphora.Client.Features.Invitations;

namespace Glyphora.Client.Tests;

sealed class InvitationSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZInvite>(popup => popup.SetStatus(TZInviteStatus.INVITE)) with { Before = Befriend },
        .. Enum.GetValues<TZInviteStatus>().Except([TZInviteStatus.MESSAGE]).Select(status =>
            Sample.Of<TZInviteV2>(popup => popup.SetStatus(status)) with { Before = Befriend }),
        .. new[] { CodeAnswer.Accepted, CodeAnswer.Exists, CodeAnswer.Invalid }.Select(answer =>
            Sample.Of<TZInviteV2>(popup => Answer(popup, answer)) with { Before = Befriend }),
    ];

    static void Befriend()
    {
        var manager = TZInviteManager.Instance!;
        if (!manager.Progression.Begin(30_123_456, []))
            return;

        manager.Progression.Pay([1, 2, 3]);
        manager.HACKAddFakeInvites(7);
    }

    static void Answer(TZInviteV2 popup, CodeAnswer answer)
    {
        popup.SetStatus(TZInviteStatus.ENTER);
        popup.OnEnterCodeResponse(answer);
    }
}
