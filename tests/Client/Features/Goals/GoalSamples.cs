using Glyphora.Client.Features.Goals;

namespace Glyphora.Client.Tests;

sealed class GoalSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZChallengeWindow>() with { Before = Play, IsEnglishOnly = true },
        Sample.Of<TZChallengeFlyout>(popup => popup.PlayProgressFlyout()) with { Before = Play, IsEnglishOnly = true },
        Sample.Of<TZChallengeFlyout>(popup => popup.PlayCompleteFlyout()) with { Before = Play, IsEnglishOnly = true },
    ];

    static void Play()
    {
        App.GetGameEcon().GoalsHashes = Json.ReadObject(
            """{"lvl":1,"rew":25,"fly_frq":15,"goals":{"tw":{"init":1,"inc":1,"max":5,"m_d":3,"d":7}}}""");
        App.Player.ChallengeData =
            """[{"id":0,"pr":"7","t":"12"},{"id":1,"pr":"160","t":"150"},{"id":2,"pr":"1","t":"3"}]""";
        Stage.Current.Scenes.FindAll<TZChallengeButton>(evenInactive: true).Single().Object.IsOn = true;
    }
}
