/*
 * Puts the bank's button in the lobby, shows the balance on it and opens the bank on a click.
 * Build adds it hidden, and the spot shows it while its condition holds. OnStart draws the balance
 * without the pending coins; after a level, PlayInterstitial animates them and clears them in the
 * handler.
 */
using System.Collections;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>The older bank's medal in the lobby. After a level, that level's coins fly into it.</summary>
public sealed class PiggyBankV3Button(PigMedal medal, bool isAfterLevel) : Component
{
    /// <summary>
    /// The search includes inactive objects, since a button that is hidden at the moment must still
    /// be found and removed after a purchase.
    /// </summary>
    public static PiggyBankV3Button? Instance => Stage.Current.Scenes.Find<PiggyBankV3Button>(evenInactive: true);

    static PiggyBankV3Handler Handler => PiggyBankV3Handler.Instance!;

    public static void Build(LobbySpot spot)
    {
        spot.Object.IsOn = false;
        spot.Object.Add(new PiggyBankV3Button(PigMedal.AddTo(spot.Object), spot.IsLevelComplete));
        spot.ShowWhile(() => Handler.IsFeatureActive && LevelContext.Current.PackInPlay == null);
    }

    public void Refresh()
    {
        medal.Figure.Hold(Handler.BankAmountOld);
        medal.Counter.Text = $"{Handler.BankAmountOld}";
    }

    public IEnumerator PlayInterstitial()
    {
        var (old, now) = (Handler.BankAmountOld, Handler.BankAmountCurrent);
        Refresh();
        if (old == now)
            medal.Figure.Spill(Handler.COIN_INCREMENT_KNOB);
        else
            medal.Figure.Feed(from: new(-420, -110), old, now, coins => medal.Counter.Text = $"{coins}");
        // The count ends 0.8 + 0.5 = 1.3 s after the coins start, which is what the two waits add
        // up to. Clearing the pending coins in between makes BankAmountOld the new balance, so the
        // last Refresh keeps 745 after a count from 720 to 745.
        yield return Wait.Seconds(1);
        Handler.ClearPendingGold();
        yield return Wait.Seconds(0.3); // the number is still counting
        Refresh();
    }

    public void OnPurchaseComplete() => Object.Destroy();

    protected override void OnStart()
    {
        medal.Clicked += OnClick;
        Refresh();
        if (isAfterLevel)
            Object.Sequence().Wait(TZLevelClearPopup.UsedTapToSkip ? 0 : 0.3f).Call(() => Run(PlayInterstitial()));
    }

    static void OnClick()
    {
        if (SceneDictator.IsInGameScene)
            Handler.OnGameButtonPressed();
        else
            Handler.OnMainMenuButtonPressed();
    }
}
