/*
 * Opens on the tier of the last season and ends on the present one, with a verdict between them.
 * Build lays out three hidden verdicts, a crest and a tier name, and hands the last two to the
 * tier display. OnEnable starts Show, which picks one verdict, turns the crest if the tier has
 * changed, and calls ShowNewRank. OnDisable clears the season's flags.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Shows the club's tier in the new season. If it has changed, the old crest turns over to show the new one.
/// </summary>
public sealed class SeasonBegin_Window : Popup
{
    const float HalfTurn = 0.25f;

    LeaguesUIGuildTierDisplay tierDisplay = null!;
    Artwork crest = null!;
    Label tierName = null!;
    SceneObject promotionGroup = null!, demotionGroup = null!, stayGroup = null!;

    static int Tier => DAO.MyGuild?.Tier ?? LowestTier;

    public override void Build(Ui ui) => ui.Reward(heartY: 0, content: reward =>
    {
        reward.Title(out _, "new_season_upper", "A NEW SEASON")
            .Own("Verdict", new(900, 100), place =>
            {
                promotionGroup = Verdict(place, Texts.Say("league_promoted_upper", "PROMOTED!"), isUp: true);
                demotionGroup = Verdict(place, Texts.Say("league_demoted_upper", "MOVED DOWN"), isUp: false);
                stayGroup = Verdict(place, Texts.Say("league_stays_upper", "YOU STAY IN"), isUp: null);
            })
            .Art(out crest, "", height: 500)
            .Write(out tierName, "", "", Edged(100))
            .Foot(foot =>
            {
                foot.Primary(out var next, "continue_upper", "CONTINUE", Close);
                next.Object.Add<EscapeKey>();
            });
        tierDisplay = ui.Window.Add(new LeaguesUIGuildTierDisplay(tierName, crest));
    });

    /// <summary>
    /// The flags are passed by value, so clearing them in OnDisable can't change a sequence that
    /// has begun.
    /// </summary>
    protected override void OnEnable() => Run(Show(DAO.SeasonPromotion, DAO.SeasonDemotion));

    /// <summary>
    /// Without this, the next opening would announce the same move again. If DAO is null, the right
    /// side isn't evaluated either.
    /// </summary>
    protected override void OnDisable() =>
        LeaguesManager.DAO?.SeasonPromotion = LeaguesManager.DAO.SeasonDemotion = false;

    static SceneObject Verdict(SceneObject place, string text, bool? isUp)
    {
        // Each verdict starts inactive, and Show turns on just the one that applies.
        var row = new Flow(new SceneObject("Group", place, active: false).Fill(), isColumn: false);
        AddArrow();
        row.Write(out _, "", text, TextStyles.Prize(80));
        AddArrow();
        return row.Place;

        void AddArrow()
        {
            // A null isUp leaves out the arrows on both sides of the text.
            if (isUp is { } up)
                row.Put("Arrow", 72, 72).Arrow(up);
        }
    }

    IEnumerator Show(bool wasPromoted, bool wasDemoted)
    {
        var confetti = Object.FindChild("Confetti")!;
        confetti.IsOn = false; // it falls for a promotion only
        // A negative last tier gives way to the present one, so the crest then starts on the tier
        // where it ends.
        tierDisplay.UpdateTierUI(DAO.LastSeasonTier < 0 ? Tier : DAO.LastSeasonTier);
        crest.Object.Grow(1, 0.45f, Ease.OutBack, from: 0.3f);
        yield return Wait.Seconds(1.25);

        var verdict = wasPromoted ? promotionGroup : wasDemoted ? demotionGroup : stayGroup;
        verdict.IsOn = true;
        verdict.Grow(1, 0.3f, Ease.OutBack, from: 0.4f);
        if (wasPromoted || wasDemoted)
        {
            yield return Wait.Seconds(HalfTurn);
            TZAudioController.Play("PageTurn");
            // The crest narrows to zero width, and the wait matters: ShowNewRank swaps the picture
            // while nothing of it can be seen, then widens it again over two half turns.
            yield return crest.Object.Grow(new Vector2(0, 1.12f), HalfTurn, Ease.InQuad);
        }

        // This runs for an unchanged tier too, where the crest only bounces.
        ShowNewRank();
        if (wasPromoted)
        {
            TZAudioController.Play("EventWon");
            confetti.IsOn = true;
            Sparks.Burst(crest.Object, reach: 3.5f);
        }
    }

    void ShowNewRank()
    {
        tierDisplay.UpdateTierUI(Tier);
        crest.Object.Grow(1, 2 * HalfTurn, Ease.OutBack);
        tierName.Object.Punch(0.2f, 0.4f);
    }
}
