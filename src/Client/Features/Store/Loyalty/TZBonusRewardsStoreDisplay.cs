/*
 * Puts a bar into the store that opens the list of tiers on a tap, and keeps it in step with
 * purchases. AddTo builds the parts and hands them to the component, which shows the present state
 * at its start and then listens for completed purchases. For each one it compares the handler's
 * new numbers with those shown last, and counts up or announces a new tier. The static helpers
 * give the store's cells and the loyalty popups the same texts and sparks.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Store.TZBonusRewardsHandler;

namespace Glyphora.Client.Features.Store;

/// <summary>The place of loyalty in the store: the player's medal, and the progress towards the next one.</summary>
public sealed class TZBonusRewardsStoreDisplay : Component
{
    /// <summary>
    /// The sparks wait longer than the counting takes, so they fly when the bar has come to rest.
    /// </summary>
    const float CountSeconds = 0.5f, SparksAfter = 0.8f;
    const int PointsPerSpark = 10, MostSparks = 120;

    LoyaltyMedal medal = null!;
    ProgressBar bar = null!;
    Label points = null!;
    Particles sparks = null!;
    int shownPoints, shownProgress;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public static void AddTo(Flow shelves)
    {
        var header = new TZBonusRewardsStoreDisplay();
        shelves.Space(12);
        var place = shelves.Put("Bonus Rewards", 0, 150);
        place.Add(new Painting(CategoryBar.Paint, margin: 6, state: "category") { IsTouchable = true });
        place.Add<Engine.Button>().Clicked += ShowTiers;
        new Flow(place, isColumn: false) { Layout = { Padding = new(24, 0, 28, 0) } }
            .Own("Medal", new(124), own => header.medal = own.Add(new LoyaltyMedal()))
            .Column(middle => middle
                .Row(words => words
                    .OnDark(out _, "bonus_rewards_upper", "BONUS REWARDS", size: 36)
                    .Spread()
                    .OnDark(out header.points, size: 36))
                .Progress(out header.bar), gap: 6, width: 680)
            .Own("Info", new(88), own => own.Add(new RoundButton { Icon = LineIcon.Next }).Clicked += ShowTiers);
        header.sparks = Sparks(header.medal.Object);
        // Added only after its medal, label, bar and sparks are set, because OnStart writes to
        // them.
        place.Add(header);
        shelves.Space(12);
    }

    /// <summary>The text with which a cell tells how many points its package earns.</summary>
    public static string PointsFor(PurchaseModel pack) => string.Format(
        Texts.Say("bonus_rewards_points_upper", "+{0} POINTS"), Goods.Write(GetPointsForPurchase(pack)));

    /// <summary>The progress towards the next tier as a text, such as "40 / 100".</summary>
    internal static string Towards(int progress) => GetNextRewards() is { } next
        ? $"{Goods.Write(progress)} / {Goods.Write(next.PointsRequired)}"
        : Texts.Say("max_upper", "MAX");

    /// <summary>
    /// The share of the next tier that is reached: 40 of 100 gives 0.4, and the top tier gives a
    /// full bar. Without the cast, the division of whole numbers would give 0 until the tier is
    /// full.
    /// </summary>
    internal static float Part(int progress) =>
        GetNextRewards() is { } next ? (float)progress / next.PointsRequired : 1;

    internal static Particles Sparks(SceneObject medal) => new SceneObject("Sparks", medal).Add(new Particles
    {
        Most = MostSparks, Speed = (200, 620), Life = (0.4f, 0.9f), Size = (10, 24), Sizes = [1, 0],
        Tints = [Palette.Glow, Theme.Skin.Price.Light],
    });

    protected override void OnStart()
    {
        PurchasesHandler.Current.OnPurchaseCompleted.Add(SetText);
        medal.Level = GetCurrentRewards().Level;
        shownPoints = CurrentRewardPoints;
        Show(GetProgressThroughCurrentTier());
    }

    static void ShowTiers() => Meta.ShowUGUIMonolith<TZBonusRewardsPopup>();

    /// <summary>
    /// Relies on the handler's points including this purchase already; it takes no number from the
    /// purchase itself.
    /// </summary>
    void SetText(PurchaseModel purchase)
    {
        var level = GetCurrentRewards().Level;
        var progress = GetProgressThroughCurrentTier();
        // The medal still has the level from before the purchase. Progress starts again in each
        // tier: with 100 points for the next one, 90 and 30 more leave 20. Counting from 90 to 20
        // would run backwards, so a new tier shows its progress at once.
        if (level == medal.Level)
            Object.Animate(shownProgress, progress, CountSeconds, value => Show((int)value), Ease.Linear);
        else
        {
            Meta.ShowUGUIMonolith<TZBonusRewardsLevelUpPopup>();
            Show(progress);
        }

        // Worked out before shownPoints moves on, and kept for the delayed call. 250 points give
        // 25 sparks, fewer than 10 give none, and 1200 or more give 120.
        var gained = CurrentRewardPoints - shownPoints;
        Object.Sequence().Wait(SparksAfter).Call(() => sparks.Emit(Math.Min(gained / PointsPerSpark, MostSparks)));
        medal.Level = level;
        shownPoints = CurrentRewardPoints;
    }

    /// <summary>
    /// Remembers each step of a count too, so the next count starts from what the bar shows.
    /// </summary>
    void Show(int progress)
    {
        shownProgress = progress;
        points.Text = Towards(progress);
        bar.Fill = Part(progress);
    }
}
