/*
 * Plays the finale of a won quiz as one coroutine. StartSuccess puts a large hive over the small
 * one, waits while Rock swings it, then replaces it with the splash, the drops and the praise.
 * While the honey still covers the screen, CoinClaimScreen builds the prize behind it. The button
 * there sends the coins flying and passes on the caller's callback.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>
/// What the player sees after winning a quiz: the hive bursts, and the coins appear behind the honey. The player
/// already has them.
/// </summary>
public sealed class CorrectSpellingCompleteSuccessfulWindow : Component
{
    const float HiveSize = 620;

    /// <summary>How fast the honey bursts out of the hive, and how long it then hides the coins.</summary>
    const float BurstSeconds = 0.1f, HoldSeconds = 0.34f;

    /// <summary>
    /// One drop flies from the middle towards each of these points, and a little beyond.
    /// </summary>
    static readonly Vector2[] SplashGoals =
    [
        new(-398, 708), new(420, -544), new(-432, -575), new(-274, -698), new(-287, -579), new(267, 96),
        new(271, 466), new(423, 554),
    ];

    /// <summary>
    /// Fetched through Stage and not held by the window, so the praise goes on from one window to
    /// the next.
    /// </summary>
    sealed class Showings
    {
        /// <summary>
        /// Counts of 0 to 4 give the cases 1, 3, 0, 2 and 4, so all five words come up before one
        /// is repeated.
        /// </summary>
        public int Count;
    }

    /// <summary>The next words of praise. They take turns, in steps of two.</summary>
    public static string NextPraise() => ((Stage.One<Showings>().Count++ * 2 + 1) % 5) switch
    {
        0 => Texts.Say("bee_well_done", "Well Done!"),
        1 => Texts.Say("bee_extraordinary", "Extraordinary!"),
        2 => Texts.Say("bee_fabulous", "Fabulous!"),
        3 => Texts.Say("bee_outstanding", "Outstanding!"),
        _ => Texts.Say("bee_nicely_done", "Nicely Done!"),
    };

    /// <param name="progressHive">The small hive beside the question, from which the large one comes.</param>
    /// <param name="then">Called when the coins are collected.</param>
    public void StartSuccess(SceneObject progressHive, int coins, Action then)
    {
        Run(Show());

        IEnumerator Show()
        {
            var hive = Add("Hive", HiveSize, new(Apiary.Hive, margin: 12, state: "hive"));
            hive.WorldPosition = progressHive.WorldPosition;
            // Makes the large hive start at the size of the small one: a width of 62 gives a scale
            // of 0.1. The small one is hidden at once, so there seems to be a single hive.
            hive.Scale = new(progressHive.Width / HiveSize);
            progressHive.IsOn = false;
            yield return Rock(hive);

            hive.Destroy();
            HoneySplashScreen();
            // Lasts 0.44 seconds, exactly until the splash begins to fade, so the prize is there
            // when the honey clears.
            yield return Wait.Seconds(BurstSeconds + HoldSeconds);
            CoinClaimScreen(coins, then);
        }
    }

    static Sequence Rock(SceneObject hive)
    {
        Sound.Play("SpellBeeHiveEnlarge");
        var show = hive.Sequence();
        (int, float)[] swings = [(16, 0.1f), (0, 0.1f), (1, 0.07f), (13, 0.13f), (-7, 0.09f), (15, 0.1f)];
        // The swings take 0.59 seconds together. Meanwhile the hive moves up and back to the
        // middle and grows, then shrinks from 0.53 to 0.63, just before it bursts.
        foreach (var (angle, seconds) in swings)
            show.Append(hive.Turn(angle, seconds));
        return show
            .Insert(0, hive.Move(new(25, 400), 0.15f, Ease.InSine))
            .Insert(0.15f, hive.Move(default, 0.2f, Ease.OutSine))
            .Insert(0, hive.Grow(1, 0.28f, Ease.InOutSine))
            .Insert(0.53f, hive.Grow(0.37f, 0.1f, Ease.InOutSine));
    }

    void HoneySplashScreen()
    {
        Sound.Play("SpellBeeHoneyExplosion");
        foreach (var (index, goal) in SplashGoals.Index())
        {
            // The remainder is taken before the sum, so the sizes vary between 50 and 109: the
            // first drops get 50, 87, 64 and 101.
            var drop = Add("Drop", 50 + index * 37 % 60, new(Apiary.Drop, state: "drop"));
            drop.Move(goal * 1.1f, 2.6f, Ease.OutExpo);
            // A drop is gone after one second, long before its slowing flight of 2.6 would end.
            drop.Fade(0, 0.4f).After(0.6f);
        }

        var splash = Add("Splash", 900, new(Apiary.Splash, state: "splash"));
        splash.Sequence()
            .Append(splash.Grow(1.5f, BurstSeconds, from: 0))
            .Append(splash.Grow(1.53f, HoldSeconds))
            .Append(splash.Grow(3, 0.37f))
            .Join(splash.Fade(0, 0.37f))
            .Then(splash.Destroy);

        var praise = new SceneObject("Praise", Object) { Y = 520, Size = new(940, 200) };
        praise.Add(new Label(NextPraise(), TextStyles.Prize(124)) { Wraps = false });
        praise.Grow(1, 0.5f, Ease.OutBack, from: 0);
    }

    void CoinClaimScreen(int coins, Action then)
    {
        // The lowest sibling index puts the prize behind the honey and the praise. It stays
        // inactive until all its parts are there.
        var prize = new SceneObject("Prize", Object, active: false) { SiblingIndex = 0 }.Fill();
        new SceneObject("Shine", prize).Add(new Celebration { HeartY = 0 });
        var stack = new SceneObject("Coins", prize) { Position = new(70, 60), Size = new(500) };
        stack.Add(new Painting(PaintCoins, margin: 60, state: "bee's coins"));
        new SceneObject("Amount", prize) { Y = -290, Size = new(600, 140) }
            .Add(new Label($"x{coins.ToString("#,##0", Localization.Numbers)}", TextStyles.Prize(120)));
        // No mood is chosen, so the bee smiles by itself. It starts at the left and slides in
        // below.
        var bee = CorrectSpellingBee.Add(prize, 340).Object;
        bee.Position = new(-760, 200);

        var foot = new SceneObject("Foot", prize) { Anchor = new(0.5f, 0), Y = 200, Size = new(760, 138) };
        // Assigned here because the lambda uses it before Primary has returned; by the time of a
        // click it holds the button.
        PushButton collect = null!;
        new Flow(foot, isColumn: true).Primary(out collect, "collect_upper", "COLLECT", () =>
        {
            // Keeps a second press from sending the coins and calling then again.
            collect.IsInteractable = false;
            stack.Grow(0, 0.25f, Ease.InBack);
            CoinGrid.Play(Object, coins, from: stack, then);
        });

        prize.IsOn = true;
        prize.Fade(1, 0.2f, from: 0);
        stack.Grow(1, 0.2f, Ease.InOutSine, from: 0).Then(() => Sparks.Burst(stack, reach: 2));
        bee.MoveX(-263, 0.2f);
    }

    static void PaintCoins(SKCanvas canvas, Look look, SKRect box) =>
        CoinPile.Paint(canvas, look, box.At(0.5f, 0.95f), box.Width, step: 2);

    SceneObject Add(string name, float size, Painting painting)
    {
        var thing = new SceneObject(name, Object) { Size = new(size) };
        thing.Add(painting);
        return thing;
    }
}
