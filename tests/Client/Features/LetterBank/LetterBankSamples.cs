using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.LetterBank;

namespace Glyphora.Client.Tests;

sealed class LetterBankSamples : IPopupSamples
{
    static readonly (string Name, int Bank)[] Members =
        [("Granny Pat", 612), ("Ann", 480), ("Fay by the Sea", 431), ("Marzipan", 397), ("Hugo", 280), ("Ines", 140)];

    public IEnumerable<Sample> Samples =>
    [
        With(isInClub: true, mayWin: true) with { Seconds = 2 },
        With(isInClub: true, mayWin: false) with { Seconds = 2 },
        With(isInClub: false, mayWin: false),
    ];

    static Sample With(bool isInClub, bool mayWin) => Sample.Of<LetterBankEventPopup>(popup =>
    {
        var clubs =
            LeaguesManager.DAO ?? new SceneObject("Clubs").Add<LeaguesManager>().Object.Get<LeaguesDataController>()!;
        clubs.AddOrMergeKnownGuild(new() { ServerId = 12 });
        clubs.AddOrMergeKnownMember(new() { ServerId = 0, Name = "Granny Pat", GuildMaster = true, IsComputer = true });
        clubs.AddOrMergeKnownMember(
            new() { ServerId = clubs.MyId = 1, Name = "Ann", GuildServerId = isInClub ? 12 : -1, AvatarId = 4 });
        clubs.Pref_GuildId = isInClub ? 12 : -1;

        var members = Members[..(mayWin ? 6 : 3)];
        var data = new
        {
            eligible = isInClub,
            reward_req = new { eligible = mayWin },
            club_total = members.Sum(member => member.Bank),
            progress = new { rewarded_1 = mayWin },
            rankings = members.Select((member, id) =>
                new { id, name = member.Name, bank = member.Bank, avatar_id = 3 * id, is_me = id == 1, cpu = id != 1 }),
        };
        popup.Handler = new LetterBankEventHandler();
        popup.Handler.Init(new() { TimeEnd = DateTimeCheat.UtcNow.AddHours(26.5), EventDataJson = Json.Write(data) });
    });
}
