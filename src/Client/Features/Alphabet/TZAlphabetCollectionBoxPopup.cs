/*
 * Draws the letters of a box and lets the player keep or replace the result. OnStart runs SetupUI,
 * which asks Alphabet2Manager for a place in the words for each letter, puts one AlphabetBoxItem
 * per place in a queue, and animates them one after the other. SetupUIFor has to come before the
 * popup is active if other letters than those in the box are to be drawn. Redraw replaces the
 * letters at their source and runs SetupUI again on the same fields. The places reach
 * SaveCollection only through the KEEP button.
 */
using System.Collections;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>
/// Opens a full letter box. The tiles turn over and fly to their places in the words. They count only when the player
/// keeps them; a redraw costs coins.
/// </summary>
public sealed class TZAlphabetCollectionBoxPopup : Popup
{
    const float FtuxSeconds = 3;

    /// <summary>
    /// Filled in the order of currentCollectedLetters and emptied in the same order, one item per
    /// place. If the two got out of step, a tile would fly to another letter's cell, or Dequeue
    /// would throw.
    /// </summary>
    readonly Queue<AlphabetBoxItem> alphabetBoxItems = [];
    List<WordIndex> currentCollectedLetters = [];
    TypeCase typeCase = null!;
    AlphabetWordRegion wordRegion = null!;
    TweenCoinsText rewardAmount = null!;
    PushButton continueButton = null!, skipButton = null!;
    SpendButton redrawButton = null!;
    SceneObject flights = null!, ftuxTooltip = null!;
    Particles alphabetCoinParticle = null!;
    /// <summary>
    /// Null means that the letters come from the box. This decides what SetupUI draws, how a redraw
    /// gets new letters, and what SaveCollection is told about their source.
    /// </summary>
    WonLetters? won;
    /// <summary>
    /// The running total behind the prize label. It only feeds the label and isn't passed to
    /// SaveCollection.
    /// </summary>
    decimal currentCollectionRewardAmount;
    /// <summary>
    /// hasDrawn outlives a redraw and keeps the tip from coming back. skip holds for one draw only.
    /// </summary>
    bool hasDrawn, skip;

    static Alphabet2Manager Letters => Alphabet2Manager.Instance!;

    /// <summary>A factor for the length of all motions: 0 once the player has skipped them.</summary>
    float Pace => skip ? 0 : 1;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false }); // the player has to choose KEEP or REDRAW
        ui.Card(card =>
        {
            card.Title(out _, "alphabet_box_upper", "LETTER BOX")
                .Own("Box", new(1, 1), place => typeCase = place.Add(new TypeCase { Pitch = new(157, 196) }))
                .Space(4)
                .Collection(out wordRegion)
                .Payout(out rewardAmount)
                .Answers(row => row
                    .Quiet(out skipButton, "skip_upper", "SKIP", OnClick_SkipButton)
                    .Spend(out redrawButton, Alphabet2Manager.GetRedrawCost, "Alphabet Tile Redraw",
                        OnClick_RedrawButton, TrackerPurchasePoints.Alphabet_Redraw_OOC)
                    .Primary(out continueButton, "alphabet_keep_upper", "KEEP", OnClick_ContinueButton));
            // The layer for the flying tiles, the coins and the tip. The layout ignores it, so it
            // takes no room between the rows of the card.
            flights = new SceneObject("Flights", card.Place);
            flights.Add(new LayoutItem { IsIgnored = true });
        });
        redrawButton.Object.Name = "Redraw";
        redrawButton.Object.Tag(Texts.Say("alphabet_redraw_upper", "REDRAW"));
        alphabetCoinParticle = new SceneObject("Coins", flights).Add(new Particles("coin")
        {
            Speed = (380, 620), Direction = (55, 125), Gravity = new(0, -1700), Life = (0.6f, 0.8f), Size = (48, 62),
            Sizes = [1, 1, 1, 0], Spin = (-200, 200), Colours = [Palette.White],
        });
        ftuxTooltip = BuildTooltip();
        CurrencyStatView.AddOnTop(ui.Window, Currency.Coins);
    }

    /// <summary>
    /// Draws these letters instead of those in the box. If the popup is already open, they wait for another time.
    /// </summary>
    public void SetupUIFor(WonLetters letters)
    {
        // An active popup may already be showing a draw. With another source in `won`, REDRAW and
        // KEEP would replace or clear letters that the player doesn't see.
        if (!Object.IsActive)
            won = letters;
    }

    protected override void OnStart() => Run(SetupUI());

    SceneObject BuildTooltip()
    {
        var tip = new SceneObject("Tip", flights, active: false) { Width = 700 };
        var text = Texts.Say("alphabet_box_tip", "Your box is full! Each letter flies to its place in the words.");
        tip.Height = tip.Add(new SpeechBubble { Text = text, Target = new(0, 200) }).NeededHeight;
        return tip;
    }

    IEnumerator SetupUI()
    {
        // Without this, a redraw after a skipped draw would have no motion either.
        skip = false;
        currentCollectedLetters =
            Letters.GetRandomSeededPositionsForCollection(won?.Letters ?? Letters.GetCurrentCollectionBox);
        // Clear returns whole rows, and Zip stops at the last letter. With five to a row, 7
        // letters give 10 compartments but 7 items, and the last 3 compartments stay empty.
        foreach (var (compartment, place) in typeCase.Clear(currentCollectedLetters.Count).Zip(currentCollectedLetters))
            alphabetBoxItems.Enqueue(new(compartment, place.Letter));
        wordRegion.Setup(Letters.GetCurrentCollection(), Letters.GetCurrentCollectionProgress);
        // Starts the total afresh, so that the duplicates of a discarded draw don't stay in it.
        rewardAmount.Set(currentCollectionRewardAmount = Letters.GetCurrentRewardAmount());
        // KEEP and REDRAW stay hidden until the queue is empty. A redraw during the flights would
        // start a second SetupUI on the same queue and list.
        skipButton.Object.IsOn = true;
        redrawButton.Object.IsOn = false;
        continueButton.Object.IsOn = false;

        if (won == null && Letters.GetCurrentCollectionProgress.Count == 0 && !hasDrawn)
            yield return Explain(); // it speaks of a full box
        yield return Wait.Seconds(0.25);
        foreach (var place in currentCollectedLetters)
            yield return AnimateCollecting(alphabetBoxItems.Dequeue(), place);

        hasDrawn = true;
        skipButton.Object.IsOn = false;
        // There is nothing to gain from a redraw when this draw has completed the words.
        redrawButton.Object.IsOn = !wordRegion.IsComplete;
        continueButton.Object.IsOn = true;
        continueButton.Object.Parent!.Grow(1, 0.3f, Ease.OutBack, from: 0.8f);
    }

    IEnumerator Explain()
    {
        yield return Wait.EndOfFrame; // until the card is laid out
        // The distance is measured between centres: half of both heights makes the edges touch,
        // and 40 more leaves a gap below the case. A case of 212 and a tip of 188 give 200 + 40 =
        // 240.
        ftuxTooltip.KeepBeside(typeCase.Object, at => ftuxTooltip.Position =
            at with { Y = at.Y - (typeCase.Object.Height + ftuxTooltip.Height) / 2 - 40 });
        ftuxTooltip.IsOn = true;
        var reading = Wait.Seconds(FtuxSeconds);
        // Ends after the reading time, or earlier when the player presses SKIP.
        yield return Wait.Until(() => reading.IsOver || skip);
        ftuxTooltip.IsOn = false;
    }

    IEnumerator AnimateCollecting(AlphabetBoxItem item, WordIndex place)
    {
        // The skip is read anew at each step. A motion that has begun keeps its length, while
        // those after it are left out or get a length of 0.
        if (!skip)
        {
            yield return item.Cell.Shake(0.5f, strength: 8, vibrato: 40, fades: false);
            TZAudioController.Play(GeneralClip.ExtraWordFound);
        }

        yield return item.Flip(0.25f * Pace);

        var cell = wordRegion.CellAt(place);
        var goal = cell?.Object ?? rewardAmount.Object;
        // True for a cell that is already shown, and also when there is no cell (null != false);
        // the tile then flies to the prize. It has to be read before SetAndShowText reveals the
        // cell, or a new letter would count as a duplicate.
        var isDuplicate = cell?.IsShown != false;
        yield return item.FlyTo(goal, flights, 0.25f * Pace);

        TZAudioController.Play(GeneralClip.UseHint);
        if (cell != null)
        {
            cell.SetAndShowText();
            cell.Object.Punch(0.2f, 0.25f);
            // A new letter glows in the tone of its rarity, a duplicate in the common glow.
            wordRegion.Glow(cell, isDuplicate ? Palette.Glow : Chip.ToneOf(item.MyRarity).Light);
        }

        if (isDuplicate)
            yield return Burst(goal, Letters.GetRewardForLetter(place.Letter));
        yield return Wait.Seconds(0.2 * Pace);
    }

    /// <summary>Turns a duplicate into coins for the collection's prize.</summary>
    IEnumerator Burst(SceneObject at, decimal coins)
    {
        // One coin flies for each whole coin of the reward: 12.5 would emit 12, while the label
        // below still gets 12.5. The position is converted because the particles live in the space
        // of their own object.
        alphabetCoinParticle.Emit((int)coins, alphabetCoinParticle.Object.FromWorld(at.ToWorld.Translation));
        yield return Wait.Seconds(0.1 * Pace);

        TZAudioController.Play(GeneralClip.CoinCollect);
        // The field is raised at once and the label counts after it, so the next duplicate adds to
        // the right sum even if the counting still runs.
        rewardAmount.CountUp(currentCollectionRewardAmount += coins, 0.25f);
        if (!skip)
            yield return rewardAmount.Object.Punch(0.2f, 0.2f);
    }

    void OnClick_SkipButton() => skip = true;

    /// <summary>Draws new letters. The player has already paid for them.</summary>
    void OnClick_RedrawButton()
    {
        // Either way the source is asked for as many letters as before, for won letters also per
        // rarity. SetupUI then reads the new ones from that same source.
        if (won != null)
            won.RerollLetters();
        else
            Letters.ClearAndFillCollectionBox(currentCollectedLetters.Count);
        Letters.LifetimeRedrawsUsed++;
        Run(SetupUI());
    }

    void OnClick_ContinueButton()
    {
        // Comes first, so that a second tap can't save the draw twice or pay for a redraw that is
        // no longer shown.
        continueButton.IsInteractable = redrawButton.Button.IsInteractable = false;
        // Clearing the stored letters doesn't lose the draw, because SaveCollection gets the
        // places from currentCollectedLetters.
        won?.Clear();
        Letters.SaveCollection(currentCollectedLetters, isOfBox: won == null);
        App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZAlphabetCollectionPopup>(showNext: true);
        Close();
    }
}
