/*
 * Draws its whole state from the manager in Fill, which runs on enabling, after a purchase and
 * after a failed one. Buy lets the manager charge the player and raise the multiplier in one call,
 * then either celebrates or explains that the currency is short. Multiply is the shared flourish
 * in which the side apples spring out from the middle, both on opening and after each purchase.
 */
using System.Collections;

namespace Glyphora.Client.Features.GoldenMultiplier;

/// <summary>Shows the multiplier with what adds to it, and sells its next step.</summary>
public sealed class TZGoldenMultiplierPopup : Popup
{
    /// <summary>
    /// Sets both how long the tip stays and how long the button is off, so the two end together.
    /// </summary>
    const float NotEnoughSeconds = 4;

    Label multiplierText = null!, cost = null!, subsText = null!, difficultyText = null!;
    /// <summary>
    /// The four side apples, pair by pair, outer pair first. Multiply takes its delays from this
    /// order.
    /// </summary>
    readonly List<SceneObject> mirrored = [];
    Ribbon title = null!;
    SceneObject apple = null!;
    PushButton addMultiplierButton = null!;
    Particles flourishParticle = null!;

    /// <summary>
    /// The manager, which still exists if the server switches the multiplier off while the popup is open.
    /// </summary>
    static GoldenMultiplierManager Multiplier => Stage.One<GoldenMultiplierManager>();

    public static void Show() => App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZGoldenMultiplierPopup>();

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out title, "golden_multiplier_upper", "GOLDEN MULTIPLIER")
            .Close(out _, Close)
            .Own("Apples", new(760, 270), AddApples)
            .Number(out multiplierText, size: 140)
            .Text(out _, "golden_multiplier_info", "Multiplies what your word streaks bring in every level.")
            .Row(row => row.Art(out _, "ticket/gold", 72).Note(out subsText))
            .Row(row => row.Art(out _, "fire", 72).Note(out difficultyText))
            .Row(row => row.Art(out _, "apple", 76).Number(out cost, size: 64), gap: 12)
            .Primary(out addMultiplierButton, "", "", Buy));
        CurrencyStatView.AddOnTop(ui.Window, Currency.GoldenApples);
        flourishParticle = new SceneObject("Flourish", ui.Window)
            .Add(Glints.Make(speed: (300, 1500), life: (0.5f, 1.2f), most: 600));
    }

    protected override void OnEnable()
    {
        Fill();
        Multiply();
    }

    static void ShowBonus(Label line, decimal bonus, string text)
    {
        // The parent is the row that also holds the picture, so without a bonus both go.
        line.Object.Parent!.IsOn = bonus > 0;
        line.Text = string.Format(text, bonus.ToString("0.#", Localization.Numbers));
    }

    /// <summary>Adds a large apple, from behind which four smaller ones will come out at its sides.</summary>
    void AddApples(SceneObject place)
    {
        foreach (var (x, size) in ((float, float)[])[(-310, 130), (310, 130), (-180, 188), (180, 188), (0, 270)])
        {
            // Smaller apples hang lower: a size of 130 gives about -47, 188 about -27, and the
            // large one 0.
            apple = place.Pin("Apple", new(x, (size - 270) / 3), new(size));
            apple.Draw("apple");
            mirrored.Add(apple);
        }

        // After the loop, the field holds the apple added last, the large one in the middle. It
        // only breathes and must not slide with the others, so it has to stay last in the list
        // above.
        mirrored.Remove(apple);
        apple.Breathe();
    }

    void Multiply()
    {
        // The division drops the remainder, so the apples of a pair start together: indexes 0 and
        // 1 after 0.25 seconds, 2 and 3 after 0.15. The inner pair therefore leaves first.
        foreach (var (index, one) in mirrored.Index())
            one.MoveX(one.X, 0.55f, Ease.OutBack, from: 0).After(0.25f - index / 2 * 0.1f);
    }

    void Fill()
    {
        var isMax = Multiplier.IsMaxGoldedMultiplier;
        multiplierText.Text = Multiplier.TotalText;
        // At the maximum, the button goes dead and the whole row with the price disappears.
        addMultiplierButton.IsInteractable = cost.Object.Parent!.IsOn = !isMax;
        addMultiplierButton.Text = isMax
            ? Texts.Say("max_reached_upper", "MAX REACHED")
            : $"+{Multiplier.GetMultiplierIncrement.ToString("0.#", Localization.Numbers)}X";
        // The price is asked for only while there is a next step to sell.
        if (!isMax)
            cost.Text = Multiplier.GetNextCost.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers);

        ShowBonus(subsText, Multiplier.GetCurrentBonusFromSubs,
            Texts.Say("multiplier_from_ticket", "Includes {0}X from your active Golden Ticket"));
        ShowBonus(difficultyText, Multiplier.GetCurrentBonusFromDifficulty,
            Texts.Say("multiplier_from_difficulty", "Includes {0}X from your difficulty setting"));
    }

    void Buy()
    {
        // False means that nothing was charged or changed. After true, the manager already holds
        // the new multiplier, which the lines below read.
        if (!Multiplier.PurchaseMultiplier())
        {
            Run(TellNotEnough());
            return;
        }

        // Whole numbers get more sparks, and multiples of five even more.
        var total = Multiplier.GetCurrentGoldenMultiplier;
        flourishParticle.Object.Position = flourishParticle.Object.PositionOn(multiplierText.Object);
        // The total has one decimal and is a decimal number, so the remainders are exact: 10 gives
        // 600 sparks, 3 gives 300 and 2.5 gives 100. The emitter is made for 600 at most.
        flourishParticle.Emit(total % 5 == 0 ? 600 : total % 1 == 0 ? 300 : 100);
        TZAudioController.Play(GeneralClip.GoldenApplesCollect);
        Multiply();
        multiplierText.Object.Grow(1, 0.4f, Ease.OutBack, from: 1.4f);
        Fill();
    }

    IEnumerator TellNotEnough()
    {
        // Further taps during the tip would start this again, so the button is off until it ends.
        addMultiplierButton.IsInteractable = false;
        UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>()?.ShowToolTip(
            cost.Object, Texts.Say("multiplier_not_enough", "Not enough #currency!"),
            displayDuration: NotEnoughSeconds);
        yield return Wait.Seconds(NotEnoughSeconds);
        // Fill decides anew whether the button works, instead of just switching it on, since the
        // multiplier may have changed during the wait.
        Fill();
    }
}
