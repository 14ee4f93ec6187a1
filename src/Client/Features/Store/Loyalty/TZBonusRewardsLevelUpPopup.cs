/*
 * Plays a short scene whenever it is enabled: the medal shows the level below the current one for
 * a second, then jumps to the current one with sparks and a sound, and two seconds later the popup
 * closes.
 */
using System.Collections;

namespace Glyphora.Client.Features.Store;

/// <summary>Shows that the player has reached the next tier of loyalty, and closes by itself.</summary>
public sealed class TZBonusRewardsLevelUpPopup : Popup
{
    LoyaltyMedal medal = null!;
    Label description = null!;

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "bonus_rewards_upper", "BONUS REWARDS", Tone.Alert)
        .Own("Medal", new(340), own => medal = own.Add(new LoyaltyMedal()))
        .Space()
        .Heading(out description));

    protected override void OnEnable() => Run(Celebrate(TZBonusRewardsHandler.GetCurrentRewards().Level));

    IEnumerator Celebrate(int level)
    {
        // Always one level below, even if a purchase climbed several: from 1 to 4, the medal shows
        // 3 first. Level 0 stays 0.
        medal.Level = Math.Max(level - 1, 0);
        description.Text = string.Format(
            Texts.Say("bonus_rewards_levelup_body", "YOU'VE UNLOCKED\nBONUS LEVEL {0}!"), level);
        yield return Wait.Seconds(1);

        medal.Level = level;
        medal.Object.Punch(by: 0.25f, seconds: 0.5f);
        TZBonusRewardsStoreDisplay.Sparks(medal.Object).Emit(60);
        TZAudioController.Play(GeneralClip.GoldenApplesCollect);
        yield return Wait.Seconds(2);
        Close();
    }
}
