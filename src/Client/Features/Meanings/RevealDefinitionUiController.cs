/*
 * Runs the definition hint from the button to the payment. A click checks the board and the
 * balance, then lets the player pick a line; TZDefinitionManager fetches the meaning of its answer
 * and opens a RevealWordDefinition. That popup calls Charge when the meaning arrives, and
 * DisableSelectionBlocker to end the picking. ShowPrice sets the price that both the click and
 * Charge use, so it has to run before either.
 */
using System.Collections;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Meanings;

/// <summary>The definition hint. The player picks a missing word and reads what it means.</summary>
public sealed class RevealDefinitionUiController : MonoSingleton<RevealDefinitionUiController>
{
    const string UsedInLevel = "definition_hint_used_in_level";

    BoardPicking picking = null!;

    /// <summary>The price that the button shows and the player pays; 0 is free.</summary>
    int price;

    /// <summary>
    /// Whether the player has reached the level of this hint, and plays in a language that has meanings.
    /// </summary>
    public static bool IsActive => TZDefinitionManager.IsAvailable && HasReached(Econ.RevealDefinitionUnlockLevel);

    /// <summary>
    /// Depends on a level of its own, apart from the one that unlocks the hint, so the hint can be
    /// active and still free.
    /// </summary>
    public static bool IsCostFree => !HasReached(Econ.RevealDefinitionCostLevel);

    public static bool IsPickingReveal => Instance?.picking.IsOpen == true;

    public static int HintsUsedInLevel
    {
        get => CPlayerPrefs.GetInt(UsedInLevel);
        set => CPlayerPrefs.SetInt(UsedInLevel, value);
    }

    static GameEcon Econ => App.GetGameEcon();

    static RoundButton? RevealButton => LevelScreen.Instance?.Find(LevelEntry.DefinitionHint)?.Get<RoundButton>();

    public static void BuildButton(SceneObject place)
    {
        place.IsOn = IsActive;
        place.Add(new RoundButton { Picture = "magnifying-glass" }).Clicked +=
            () => Instance?.OnRevealDefinitionClicked();
    }

    public void OnRevealDefinitionClicked()
    {
        if (WordRegion.Instance is not { } board || board.GetFirstIncompleteWord() == null)
            return;

        // Only a first check, which takes nothing. The coins are debited in Charge, once there is
        // a meaning to show.
        if (App.Player.Credits < price)
        {
            WordRegion.SendToStore(TrackerPurchasePoints.Definition_Hint_OOC);
            return;
        }

        foreach (var cell in board.Lines.Where(line => !line.IsShown).SelectMany(line => line.Cells))
            cell.ToggleRevealDefGlow();
        picking.Open(board, LevelEntry.DefinitionHint, (line, _) =>
        {
            // A line that is already shown is ignored. Passing isMissing selects the popup that
            // masks the word and charges for it.
            if (!line.IsShown)
                TZDefinitionManager.Instance.DisplayDefinition(line.Answer, isMissing: true);
        });
    }

    /// <summary>Takes the price, now that the meaning has arrived.</summary>
    /// <returns>False if the player can't pay.</returns>
    public bool Charge()
    {
        // A free hint skips the debit but is still counted below; a failed debit is not counted.
        if (price > 0 && !CurrencyController.DebitBalance(price, "Definition Hint"))
            return false;

        HintsUsedInLevel++;
        return true;
    }

    public void DisableSelectionBlocker() => picking.Close();

    protected override void InitMonoSingleton()
    {
        picking = BoardPicking.Add(Object, DisableSelectionBlocker);
        picking.Prompt = "Pick an empty word to reveal the definition";
    }

    protected override void OnStart()
    {
        // While the hint is inactive, BuildButton leaves the button switched off, so it needs no
        // price.
        if (!IsActive)
            return;

        HintsUsedInLevel = 0;
        ShowPrice();
        if (App.Player.Level == Econ.RevealDefinitionFtuxLevel)
            Run(ShowFTUX());
    }

    static bool HasReached(int level) => GameEcon.IsEnabledAndLevelMet(App.Player.Level, level);

    void ShowPrice()
    {
        price = IsCostFree ? 0 : Econ.RevealDefinitionCost;
        RevealButton?.PricePicture = price > 0 ? "coin" : "";
        RevealButton?.Price = price > 0 ? HintPrice.Write(price) : Texts.Say("free_upper", "FREE");
    }

    IEnumerator ShowFTUX()
    {
        yield return Wait.RealSeconds(0.5);
        yield return TZWindowManager.UntilAllAreClosed();
        // Checked after the waits, since the player may have begun to pick or finished the level
        // meanwhile. The window is opened last, only if all else allows it.
        if (RevealButton is not { } button || IsPickingReveal || MainController.Instance?.IsGameComplete == true ||
            TZWindowManager.Instance?.ShowUGUIMonolith<FTUXFeatureWindow>() is not { } lesson)
            yield break;

        button.Price = "";
        lesson.Setup(
            "Need a clue? The magnifying glass tells you what a missing word means.",
            Texts.Say("gotit_upper", "GOT IT"), [button.Object]);
        // Puts back the price that was blanked for the lesson.
        lesson.Get<VLMWindow>()!.ActionOnClose = ShowPrice;
    }
}
