/*
 * Plays the scene in which crates pour letters into a box and prizes come out. Build creates the
 * parts, with AddGift making the box and the prizes, and Initialize fills in the amounts and the
 * number of crates. OnStart runs Pour, which reads that number, so Initialize has to come first.
 * Collect, run by the button, only plays the balances catching up and closes the popup; it credits
 * nothing.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>
/// Shows the gift for reaching the goal. The finished crates pour their letters into a box, and the prizes rise from
/// it. The player has already got them.
/// </summary>
public sealed class CategoryPackCompletionRewardPopup : Popup
{
    const int MostCrates = 3, TilesPerCrate = 5;
    const float BoxY = -50, BetweenTiles = 0.09f, TileSeconds = 0.45f;

    /// <summary>Where the crates hang, and by which angle they are turned.</summary>
    static readonly (Vector2 Place, float Turn)[] Hanging =
        [(new(-300, 220), -112), (new(300, 220), 112), (new(0, 350), 172)];

    Label descriptionLabel = null!;
    SceneObject stage = null!, box = null!, prizes = null!;
    int crates;
    Prize coins = null!, golden = null!;
    PushButton collectButton = null!;
    CurrencyStatView? goldenBalance;
    decimal coinAmount;

    public override void Build(Ui ui)
    {
        ui.Reward(heartY: -30, content: reward => reward
            .Title(out _, "pack_goal_reached_upper", "GOAL REACHED!")
            .Foot(foot => foot.Primary(out collectButton, "collect_upper", "COLLECT", () => Run(Collect())))
            .Own("Gift", new(760, 720), AddGift)
            .OnDark(out descriptionLabel, size: 54));
        ui.Window.Find<Celebration>(evenInactive: true)!.HasConfetti = false; // letters fly here instead
    }

    public void Initialize(CategoryCompletionReward rewardData, int categoriesCleared)
    {
        // Limits the picture but not the text: 7 cleared packs hang 3 crates, while the
        // description still says 7.
        crates = Math.Clamp(categoriesCleared, 1, MostCrates);
        descriptionLabel.Text =
            string.Format(Texts.Say("cleared_x_categories", "You've cleared {0} Categories!"), categoriesCleared);
        coinAmount = Show(coins, GameEventRewardType.Coins);
        if (Show(golden, GameEventRewardType.GoldenCurrency) is > 0 and var apples)
        {
            goldenBalance = CurrencyStatView.AddOnTop(Object, Currency.GoldenApples);
            goldenBalance.AutoUpdate = false;
            // The apples are already in the player's balance, so the display starts without them.
            // With 50 owned and 5 in the gift it shows 45, until Collect brings it up to date.
            // Automatic updates are off so that the number holds until then.
            goldenBalance.Text.Set(App.Player.Stars - apples);
        }

        decimal Show(Prize prize, GameEventRewardType type)
        {
            // A type missing from the rewards counts as 0, which hides its prize.
            var amount = rewardData.Rewards.GetValueOrDefault(type);
            prize.Text = $"{amount:0}";
            prize.Glows = true;
            prize.Object.IsOn = amount > 0;
            return amount;
        }
    }

    protected override void OnStart() => Run(Pour());

    void AddGift(SceneObject place)
    {
        stage = place;
        box = new SceneObject("Box", place) { Y = BoxY, Size = new(700) };
        box.Draw("gift-open");
        // Starts at scale zero, so the prizes can't be seen until Pour grows them.
        prizes = new SceneObject("Prizes", place) { Y = BoxY, Size = new(place.Width, 380), Scale = default };
        new Flow(prizes, isColumn: false).Prize(out coins, "coin", size: 240).Prize(out golden, "apple", size: 240);
    }

    IEnumerator Pour()
    {
        // ToList matters: without it, each pass over the query would call Hang again and create
        // new crates.
        var hung = Hanging.Take(crates).Select(Hang).ToList();
        yield return Wait.Seconds(0.5f);
        // The crates take turns through the remainder. Three crates drop 15 tiles in 15 * 0.09 =
        // 1.35 seconds. With no crates the loop never runs, so the remainder never divides by
        // zero.
        for (var i = 0; i < TilesPerCrate * hung.Count; i++)
        {
            // Steps of five through the alphabet give A, F, K, P, U, Z, E and so on. As 5 and 26
            // share no factor, no letter repeats within 26 tiles.
            Drop(hung[i % hung.Count], (char)('A' + i * 5 % 26));
            yield return Wait.Seconds(BetweenTiles);
        }

        // The last tile is still in the air for up to TileSeconds, and the box bursts only after
        // it has landed.
        yield return Wait.Seconds(TileSeconds);
        foreach (var crate in hung)
            crate.Grow(0, 0.25f, Ease.InBack).Then(crate.Destroy);
        Sparks.Burst(box, reach: 3);
        box.Punch(by: 0.1f, seconds: 0.4f);
        prizes.MoveY(226, 0.5f, Ease.OutBack);
        yield return prizes.Grow(1, 0.5f, Ease.OutBack);
    }

    SceneObject Hang((Vector2 Place, float Turn) at)
    {
        var crate = new SceneObject("Crate", stage) { Position = at.Place, Size = new(330) };
        crate.Draw(CategoryPacksFeature.Picture);
        crate.Grow(1, 0.3f, Ease.OutBack, from: 0);
        crate.Turn(at.Turn, 0.4f, Ease.InOutQuad, from: 0).After(0.15f);
        return crate;
    }

    void Drop(SceneObject crate, char letter)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(crate.Rotation));
        // Turns the vector (0, 110) by the crate's current angle, so that tiles leave at its
        // opening. At 0 degrees the offset is (0, 110); at 172 degrees it is about (-15, -109),
        // nearly upside down.
        var opening = crate.Position + 110 * new Vector2(-sin, cos);
        var tile = new SceneObject("Letter", stage) { Position = opening, Size = new(104) };
        tile.Add(new Painting(
            (canvas, look, cell) => Tile.Letter(canvas, look, cell, $"{letter}"), 14, state: ("poured", letter)));
        tile.Spin(220, TileSeconds);
        tile.Grow(0.6f, TileSeconds, Ease.InQuad, from: 1);
        // Spin, shrinking and flight last equally long, so the tile is removed just as it arrives.
        tile.Move(new(0, BoxY + 40), TileSeconds, Ease.InQuad).Then(() =>
        {
            tile.Destroy();
            TZAudioController.Play("Plop");
        });
    }

    IEnumerator Collect()
    {
        // Keeps a second click from running Collect again while the animations play.
        collectButton.IsInteractable = false;
        goldenBalance?.UpdateBalance(instantly: false);
        if (coinAmount > 0)
        {
            coins.Object.Grow(0, 0.2f, Ease.InBack);
            yield return CoinGrid.Play(Object, coinAmount, from: coins.Object);
        }
        else if (goldenBalance != null)
            yield return Wait.Seconds(2);
        Close();
    }
}
