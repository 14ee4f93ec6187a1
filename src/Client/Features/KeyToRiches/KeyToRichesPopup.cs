/*
 * Lets the player open chests with keys, and sells keys when there are too few. OnStart picks the
 * state: DEFAULT shows closed chests with an offer, REWARD gives each chest its content. In
 * REWARD, a click goes through OnCollect, which pays by way of the event handler before anything
 * is animated. When the keys run out, SetupPrompt offers more; a purchase leads back to the
 * chests, while declining, or having no pack to offer, leads to End. End reveals what is left and
 * closes the popup.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.KeyToRiches.KeyToRichesEventHandler;

namespace Glyphora.Client.Features.KeyToRiches;

/// <summary>
/// Shows nine chests. Players with three keys open some of them. Players with fewer can buy the missing keys.
/// </summary>
public sealed class KeyToRichesPopup : EventPopup
{
    const float DelayBeforePrompt = 3, DelayBeforeReveal = 3, DelayAfterReveal = 3;

    /// <summary>
    /// Three places of 246 by 234 take 738 by 702, which fits on the felt.
    /// </summary>
    static readonly Vector2 Felt = new(800, 770), Place = new(246, 234);

    readonly List<KeyToRichesChest> chests = [];
    readonly Dictionary<Currency, CurrencyCollectAnimation> balances = [];
    KeyToRichesEventHandler keys = null!;
    KeyRack rack = null!;
    Label keyDesc = null!;
    Countdown timer = null!;
    CloseButton close = null!;
    BuyButton purchaseButton = null!, promptPurchaseButton = null!;
    SceneObject prompt = null!, flights = null!;
    Routine? prompting;
    /// <summary>
    /// Set once the closing sequence has begun. Keys bought after that stay in the balance but
    /// don't reopen the choice.
    /// </summary>
    bool isEnding;

    public enum State { DEFAULT, REWARD }

    public State CurrentState { get; private set; }

    /// <summary>For testers.</summary>
    public string RewardsContent =>
        CurrentState == State.REWARD ? Json.Write(chests.Select(chest => chest.CurrentReward)) : "";

    int ChestsLeft => chests.Count(chest => !chest.IsOpened);

    public override void Build(Ui ui)
    {
        ui.Card(card =>
        {
            // A tap beside the card closes the popup only in DEFAULT. In REWARD it does nothing,
            // so a missed tap on a chest can't end the round.
            card.Title(out _, "key_riches_upper", "KEY TO RICHES")
                .Close(out close, Close, byTapBeside: false)
                .TapBeside(() => CurrentState == State.DEFAULT ? close : null);
            AddTimer(card, out timer);
            timer.Wording = EventTime.AboveChests;
            card.Own("Felt", Felt, LayChests)
                .Text(out keyDesc)
                .Own("Rack", new(Felt.X, 150), BuildRackAndPrompt)
                .Buy(out purchaseButton, TrackerPurchasePoints.Key_to_Riches_event_window, _ => { });
        });
        flights = new SceneObject("Flights", ui.Window).Fill();
    }

    protected override void OnStart()
    {
        // Returns before anything is subscribed, so keys stays null in this case and no listener
        // may rely on it.
        if ((Handler ?? Instance) is not KeyToRichesEventHandler running || running.EventCompleted())
        {
            Close();
            return;
        }

        Handler = keys = running;
        timer.Ended += Close;
        keys.OnKeyBalanceChanged.Add(UpdateBalance);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
        Bus.Hear(KeyToRichesEventHandler.OnToggleKTRChestContent, OnToggleKTRChestContent);

        // The event only reports changes, so the first count has to be set by hand.
        UpdateBalance(keys.KeyCount);
        if (keys.KeyCount >= KeysToOpen)
            SetupReward(isPurchase: false);
        else
            SetupDefault();
    }

    /// <summary>Draws the letter tiles that were won, however the popup is closed.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        // Skipped while a scene loads or the popup is destroyed; the tiles were already recorded
        // in WonLetters when the chest was opened.
        if (!IsDestroyed && !Meta.IsLoadingScene)
            WonLetters.OfKeys.Show();
    }

    void LayChests(SceneObject felt)
    {
        felt.Add(new Painting((canvas, look, box) => Tray.Paint(canvas, look, box), margin: 60, state: "tray"));
        for (var i = 0; i < Econ.Chests; i++)
        {
            // Columns run from left to right and rows from top to bottom. Chest 0 is at (-246,
            // 234), and chest 5 at (246, 0), on the right of the middle row.
            var position = Place * new Vector2(i % 3 - 1, 1 - i / 3);
            var place = new SceneObject($"Chest{i + 1}", felt) { Position = position, Size = Place };
            // As a row has three chests, even and odd numbers alternate down the columns too and
            // give a chequered pattern. The variable belongs to one pass of the loop, so each
            // click handler keeps its own chest.
            var chest = place.Add(new KeyToRichesChest(place, i % 2 == 0 ? Chest.Wooden : Chest.Gold));
            chest.ChestButton.Clicked += () => OnCollect(chest);
            chests.Add(chest);
        }
    }

    /// <summary>
    /// Adds the player's keys and the offer to buy more. They share one place, so that the chests never move.
    /// </summary>
    void BuildRackAndPrompt(SceneObject place)
    {
        var hollows = new SceneObject("Keys", place).Fill();
        rack = hollows.Add(new KeyRack(hollows));
        prompt = new SceneObject("Prompt", place, active: false) { Y = -12, Size = place.Size };
        new Flow(prompt, isColumn: false)
            .Quiet(out var decline, "no_thanks", "No Thanks", OnPromptClose)
            .Buy(out promptPurchaseButton, TrackerPurchasePoints.key_to_riches_ook, _ => { });
        decline.Object.Size = promptPurchaseButton.Object.Size = new(370, 128);
    }

    void SetupDefault()
    {
        keyDesc.Text = string.Format(
            Texts.Say("key_riches_event_text", "Keys appear every {0} levels.\nCollect 3 Keys to open Chests!"),
            keys.LevelsPerKey);
        // Offers just the keys that are missing: with one key, a pack of two. The button is hidden
        // if there is no such pack.
        purchaseButton.Object.IsOn = Offer(purchaseButton, KeysToOpen - keys.KeyCount);
        ToggleChestContent();
    }

    void SetupReward(bool isPurchase)
    {
        CurrentState = State.REWARD;
        purchaseButton.Object.IsOn = false;
        // The contents are fixed here, before the first chest is opened, and keys bought later
        // don't change them. Fill returns at least nine rewards, so the index below is always
        // valid.
        var rewards = keys.GenerateRewards(isPurchase);
        foreach (var (i, chest) in chests.Index())
            chest.SetupReward(i, rewards[i], PictureOf(rewards[i]));
        ToggleChestContent();
        ShowPrompt(false);
    }

    void OnCollect(KeyToRichesChest chest)
    {
        // In DEFAULT the chests have no reward yet, so clicks on them do nothing.
        if (chest.CurrentReward is not { } reward)
            return;

        var currency = CurrencyOf(reward);
        // Must be read before OpenChest, which credits the reward at once. The animation only
        // replays the step from the old balance to the new one. For letter tiles the currency is
        // just a placeholder, as they aren't animated here.
        var before = currency.Balance();
        if (!keys.OpenChest(reward))
            return;

        var after = currency.Balance();
        Run(chest.Open(rack.KeyPos, flights, then: () =>
        {
            if (reward.Rarity == null) // letter tiles are drawn when the popup has closed
                AnimateReward(chest, currency, before, after);
        }));
        // Checked first, because after the last chest there is nothing to buy keys for, even if
        // the balance is 0. Keys left over stay with the player.
        if (ChestsLeft == 0)
            Run(End());
        else if (keys.KeyCount == 0)
            prompting = Run(SetupPrompt());
    }

    /// <summary>Lets the reward fly to its balance, which appears with the first chest that adds to it.</summary>
    void AnimateReward(KeyToRichesChest chest, Currency currency, decimal from, decimal to)
    {
        if (!balances.TryGetValue(currency, out var balance))
            balances[currency] = balance = CurrencyCollectAnimation.Add(Object, currency);
        balance.Play(from, to, originObject: chest.Object);
    }

    IEnumerator SetupPrompt()
    {
        yield return Wait.Seconds(DelayBeforePrompt);
        // Never offers more keys than there are chests: with two left, a pack of two.
        if (Offer(promptPurchaseButton, Math.Min(ChestsLeft, KeysToOpen)))
            ShowPrompt(true);
        else
            Run(End());
    }

    void ShowPrompt(bool isShown)
    {
        (prompt.IsOn, rack.Object.IsOn) = (isShown, !isShown);
        keyDesc.Text = isShown
            ? Texts.Say("key_riches_prompt", "Out of keys. Open more chests?")
            : Texts.Say("key_riches_pick", "Pick a chest!");
        (isShown ? prompt : rack.Object).Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
    }

    /// <summary>
    /// Lets the player go on with the keys that they have bought. The event has already counted these.
    /// </summary>
    void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (purchase.Keys == 0 || isEnding)
            return;

        // A prompt that is still waiting would otherwise appear although the player has keys
        // again.
        prompting?.Stop();
        // Bought keys also bring the top tier into the chests, whatever the player's level. In
        // REWARD the chests are already filled, so only the prompt has to go.
        if (CurrentState == State.DEFAULT)
            SetupReward(isPurchase: true);
        else
            ShowPrompt(false);
    }

    void OnPromptClose()
    {
        // Must come before End, because it writes "Pick a chest!" into the text that End then
        // replaces.
        ShowPrompt(false);
        Run(End());
    }

    IEnumerator End()
    {
        isEnding = true;
        keyDesc.Text = ChestsLeft == 0
            ? Texts.Say("key_riches_all", "Every chest is yours!")
            : Texts.Say("key_riches_rest", "And in the other chests…");
        // The chests get the same delay as the wait below, so that they open together with the
        // sound.
        foreach (var chest in chests.Where(chest => !chest.IsOpened))
            chest.RevealReward(after: DelayBeforeReveal);
        yield return Wait.Seconds(DelayBeforeReveal);

        if (ChestsLeft > 0)
            TZAudioController.Play("KeyChestsReveal");
        // The keys are spent by now, so the tip at a key on the board, held back while there were
        // enough of them, can appear.
        keys.OnRewardComplete();
        yield return Wait.Seconds(DelayAfterReveal);
        Close();
    }

    void UpdateBalance(int keyCount) => rack.Count = keyCount;

    void OnToggleKTRChestContent() => ToggleChestContent();

    /// <summary>
    /// Reads the handler's current setting instead of the posted data, so it can also be called
    /// right after the chests are set up.
    /// </summary>
    void ToggleChestContent() => chests.ForEach(chest => chest.ToggleChestContent(keys.ShowChestContent));

    static string PictureOf(KeyToRichesEventHandler.Reward reward) =>
        reward.Rarity is { } rarity ? AlphabetTile.PictureOf(rarity) : CurrencyOf(reward).Picture;

    static Currency CurrencyOf(KeyToRichesEventHandler.Reward reward) =>
        reward.RewardType == RewardType.COIN ? Currency.Coins : Currency.GoldenApples;

    /// <returns>Whether there is such a pack.</returns>
    static bool Offer(BuyButton button, int keysToPurchase)
    {
        if (keysToPurchase is < 1 or > KeysToOpen)
            Log.Error("KeyTorichesPopup: cannot purchase more than 3 keys.");

        // The sign is searched even if inactive, because the prompt is still hidden when its
        // button is prepared. Reusing it avoids a second sign when the offer changes.
        button.Package = GetPackageByKeyCount(keysToPurchase);
        (button.Object.Find<TagSign>(evenInactive: true) ?? button.Object.Tag("")).Text = string.Format(
            keysToPurchase == 1
                ? Texts.Say("key_riches_pack_single_upper", "+{0} KEY")
                : Texts.Say("key_riches_pack_plural_upper", "+{0} KEYS"),
            keysToPurchase);
        return button.Package != null;
    }
}
