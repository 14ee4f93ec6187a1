using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client.Tests;

sealed class ChallengeSamples : IPopupSamples
{
    public const string Economy = """
        {
          "retry_costs": { "current_day": 40, "missed_days": 60 },
          "required_weekly_stars": 20, "required_monthly_stars": "100",
          "challenge_definition": { "min_req_length": 3, "coin_rew": 30, "golden_rewards": [10, 20, 35, 60],
            "s_thr": [30, 60, 90], "letters_word_count": { "5": [6, 8], "6": [8, 10], "7": [10, 12] } },
          "star_tiers": [{ "max": 10, "prob": { "5": 1 } }, { "max": "50", "prob": { "5": 0.5, "6": "0.3", "7": 0.2 } }]
        }
        """;

    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZDailyChallengeV2Popup>() with { Before = () => Prepare(stars: 0) },
        Sample.Of<TZDailyChallengeLevelComplete>() with { Before = () => Prepare(stars: 2), Seconds = 3 },
        Sample.Of<TZDailyChallengeLevelComplete>() with { Before = () => Prepare(stars: 3), Seconds = 3 },
    ];

    static void Prepare(int stars)
    {
        var manager = TZDailyChallengeManager.Instance ?? new SceneObject("Challenge").Add<TZDailyChallengeManager>();
        manager.CheckAndHandleRollover();
        manager.UpdateDataFromServer(new(Json.ReadObject($$"""
            {
              "economy": {{Economy}},
              "month_data": { "1": { "m": 3, "e": 3 }, "2": { "m": 1, "e": 2 } },
              "zoo_tile_data": { "collection": ["Bat", "Woodpecker"] }
            }
            """)));
        App.Player.DcStars = 60;
        (manager.Status.PlayingDayMorning, manager.CurrentLevel.Stars) = (stars == 3, stars);
    }
}
