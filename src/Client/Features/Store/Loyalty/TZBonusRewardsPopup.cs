/*
 * Holds two views in one card, the list of tiers and the explanation, and shows one of them at a
 * time. Build creates both; each opening then fills them from the loyalty handler and starts with
 * the list. A row gets its tier from the list and marks itself if that tier is the player's.
 */
using static Glyphora.Client.Features.Store.TZBonusRewardsHandler;

namespace Glyphora.Client.Features.Store;

/// <summary>Lists the tiers of loyalty and what each brings, or explains how points are earned.</summary>
public sealed class TZBonusRewardsPopup : Popup
{
    const float ListHeight = 640;

    LoyaltyMedal medal = null!;
    Label points = null!, explanation = null!;
    ProgressBar bar = null!;
    RowList<BonusRewardsContainer> tiers = null!;
    PushButton info = null!, back = null!;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "bonus_rewards_upper", "BONUS REWARDS")
        .Close(out _, Close)
        .Row(row => row
            .Own("Medal", new(170), own => medal = own.Add(new LoyaltyMedal()))
            .Column(column => column.Heading(out points).Progress(out bar), gap: 10, width: 560))
        .List(out tiers, () => new TZBonusRewardsRow(), rowHeight: 104, height: ListHeight)
        .Space(4)
        .Text(out explanation)
        .Push(out info, Tone.Quiet, "bonus_rewards_info_upper", "HOW IT WORKS", () => Explain(true), width: 520)
        .Push(out back, Tone.Primary, "ok_upper", "OK", () => Explain(false), width: 520));

    /// <summary>
    /// Reads everything anew at each opening, because purchases may have changed the points and the
    /// tier since the last one.
    /// </summary>
    protected override void OnEnable()
    {
        var progress = GetProgressThroughCurrentTier();
        medal.Level = GetCurrentRewards().Level;
        points.Text = TZBonusRewardsStoreDisplay.Towards(progress);
        bar.Fill = TZBonusRewardsStoreDisplay.Part(progress);
        // A tier of level 0 gets no row, though the medal above can show that level.
        tiers.Show(App.GetGameEcon().BonusRewardTiers.Where(tier => tier.Level > 0));
        explanation.Text = string.Format(
            Texts.Say("bonus_rewards_info",
                "Every dollar earns {0} points.\n\nEach level adds more to everything that you buy later."),
            App.GetGameEcon().BonusRewardPointsPerDollarSpent);
        // Needed at each opening, since the popup may have been closed while it was explaining.
        Explain(false);
    }

    /// <summary>
    /// Each button belongs to the view that it leaves, so it is switched together with that view.
    /// </summary>
    void Explain(bool isExplaining)
    {
        explanation.Object.IsOn = back.Object.IsOn = isExplaining;
        tiers.Object.IsOn = info.Object.IsOn = !isExplaining;
    }
}

sealed class TZBonusRewardsRow : ListRow<BonusRewardsContainer>
{
    /// <summary>
    /// In the order of the pictures in Build: apples, gems, coins. Show must list the percentages
    /// in the same order, or they land beside the wrong picture.
    /// </summary>
    readonly Label[] shares = new Label[3];
    LoyaltyMedal medal = null!;

    protected override void Build(Flow row)
    {
        row.Own("Medal", new(84), own => medal = own.Add(new LoyaltyMedal()));
        foreach (var (index, picture) in new[] { "apple", "gem-stone", "coin" }.Index())
            row.Art(out _, picture, height: 60).Literal(out shares[index]);
    }

    protected override void Show(BonusRewardsContainer tier)
    {
        medal.Level = tier.Level;
        // Only the player's present tier gets the tone of prices; null leaves the others without
        // one.
        Tone = tier == GetCurrentRewards() ? Client.Tone.Price : null;
        foreach (var (share, percent) in shares.Zip([tier.GoldenCurrencyPercent, tier.GemPercent, tier.CoinPercent]))
            share.Text = $"+{percent}%";
    }
}
