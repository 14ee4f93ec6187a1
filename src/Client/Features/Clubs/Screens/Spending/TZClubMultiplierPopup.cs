/*
 * Sells steps that add to the multiplier of a club's points, and animates a purchase. Build makes
 * one button for each entry of multiplierValues, and the same index finds the button, its step and
 * its purchase point. ContributeMultiplier prices the step at the click and then asks for a
 * connection, opens the store, or locks the buttons and sends the request. OnAddMultiplierSuccess
 * unlocks them and runs Launch after a success, while RedirectToStore hands OnCloseCallback to the
 * store.
 */
using System.Collections;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Lets a member raise the multiplier of the club's points. The higher it is, the more the next step costs.
/// </summary>
public sealed class TZClubMultiplierPopup : Popup, IAboutMyClub
{
    public const decimal MaxMultiplier = 999;
    const int MostOptions = 4;

    readonly decimal[] multiplierValues = [.. LeaguesEconomy.MultiplierOptions.Take(MostOptions)];
    readonly List<PushButton> multiplierButtons = [];
    Label currentMultiplierText = null!, errorText = null!;
    CloseButton closeButton = null!;
    CurrencyStatView balance = null!;
    SceneObject rocket = null!, currentMultiplierOverlay = null!;
    TrackerPurchasePoints purchasePoint;

    static Currency Currency => Meta.LeaguesMultiplierCostCoins ? Currency.Coins : Currency.Gems;

    /// <summary>
    /// Without a club the multiplier counts as 1, so prices can still be worked out.
    /// </summary>
    static decimal CurrentMultiplier => DAO.MyGuild?.LeaguePointsMultiplier ?? 1.0m;

    public static string FormatMultiplierString(decimal multiplier) => $"x{Plain(multiplier)}";

    /// <summary>
    /// The price grows with the square of the current multiplier and is rounded up. With a scale of
    /// 100, a step of 0.5 costs 0.5 x 2 x 2 x 100 = 200 at x2, and 450 at x3.
    /// </summary>
    public static decimal CalculateMultiplierCost(decimal increase) =>
        Math.Ceiling(increase * CurrentMultiplier * CurrentMultiplier * LeaguesEconomy.MultiplierCostScale);

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out _, "club_multiplier_upper", "MULTIPLIER")
            .Close(out closeButton, Close)
            .Row(gap: 20, content: row =>
            {
                rocket = row.Put("Rocket", 260, 260).Draw("clubs/boost").Object;
                row.Number(out currentMultiplierText, size: 150);
            })
            .Text(out _, "club_multiplier_text", "All your club's points count for more until the season ends!")
            .Row(AddOptions, gap: 12)
            .Write(out errorText, "", "", Theme.Skin.Note with { Color = Theme.Skin.Alert.Deep }));
        errorText.Object.IsOn = false;

        balance = AddBalance(ui.Window, Currency, OnStoreButtonClicked);
        currentMultiplierOverlay = new SceneObject("Flash", ui.Window).CoverScreen();
        currentMultiplierOverlay.Add(new Group { Alpha = 0 });
        currentMultiplierOverlay.Add(new Sheet(Palette.Glow));
    }

    public void ContributeMultiplier(int multiplierIndex, bool connection)
    {
        // Relies on the purchase points of the options following one another in order: index 2
        // gives the third. It is set before the branches, because RedirectToStore reads it.
        purchasePoint = TrackerPurchasePoints.Leagues_Multiplier_Option_1_OOC + multiplierIndex;
        var increase = multiplierValues[multiplierIndex];
        var cost = CalculateMultiplierCost(increase);
        if (!connection)
        {
            // The message carries an action that shows this popup again, so the player can return
            // after it is closed here.
            Meta.ShowUGUIFlyOut<TZMessagePopup>()?.SetupInternetRequired(
                [Closing(() => Meta.ShowUGUIMonolith<TZClubMultiplierPopup>())]);
            Close();
        }
        else if (cost > Currency.Balance())
            RedirectToStore();
        else if (DAO.MyGuild != null)
        {
            // The buttons stay locked until the answer, so that a second step can't be bought at a
            // price that the first puts out of date. The request counts the options from 1, the
            // index from 0.
            ToggleButtonsInteractable(false);
            DAO.ContributeMultiplier(
                multiplierIndex + 1, increase, cost, success => OnAddMultiplierSuccess(success, multiplierIndex));
        }
    }

    public void OnStoreButtonClicked()
    {
        purchasePoint = TrackerPurchasePoints.Leagues_Multiplier_Store_Button;
        RedirectToStore();
    }

    /// <summary>
    /// Closes the popup whichever way the store was left. A prompt follows only if the player
    /// bought nothing and the store wasn't forced to close; the currency decides which one.
    /// </summary>
    public void OnCloseCallback(bool purchased, bool forcedClose)
    {
        Close();
        Bus.Post(this, TZStoreProxy.OnTZStoreClosed);
        if (purchased || forcedClose)
            return;

        if (Meta.LeaguesMultiplierCostCoins)
            AdsUIController.Instance?.TryShowPromptVideo(PurchaseProxy.CurrentPurchasePoint);
        else
            Meta.ShowUGUIFlyOut<TZFreeHintRewardVideoPopup>()?.InitAsLowGems(true);
    }

    // Another member may buy a step meanwhile. Then the buttons must show the new prices, which the player would pay.
    protected override void OnCreate() => Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);

    /// <summary>
    /// Unlocks the buttons as well, since an answer that arrives while the popup is off returns
    /// early in OnAddMultiplierSuccess and unlocks nothing.
    /// </summary>
    protected override void OnEnable()
    {
        currentMultiplierText.Text = FormatMultiplierString(CurrentMultiplier);
        UpdateMultiplierCosts();
        ToggleButtonsInteractable(true);
    }

    /// <summary>
    /// The store may outlast the popup, so the callback is withdrawn here.
    /// </summary>
    protected override void OnDestroy() => GameStoreManager.Instance.Forget(OnCloseCallback);

    void AddOptions(Flow row)
    {
        foreach (var (i, value) in multiplierValues.Index())
        {
            row.Column(gap: 10, width: 191, content: option =>
            {
                option.Place.Plate(tone: null);
                option.Layout.Padding = new(8, 22, 8, 14);
                option.Number(out _, FormatMultiplierString(value), size: 56)
                    .Push(out var button, Tone.Price, "", "", null, 173, 100, textSize: 38, Currency.Picture);
                button.Object.Name = $"Option{i + 1}";
                // The loop has a fresh i in each pass, so each button keeps its own index.
                button.AskForNetwork(connection => ContributeMultiplier(i, connection));
                multiplierButtons.Add(button);
            });
        }
    }

    void UpdateMultiplierCosts()
    {
        foreach (var (button, value) in multiplierButtons.Zip(multiplierValues))
            button.Text = Plain(CalculateMultiplierCost(value));
    }

    void ToggleButtonsInteractable(bool isOn)
    {
        // A step may reach the maximum but not pass it: at 998 a step of 1 stays open and one of 2
        // is closed. The close and balance buttons below follow isOn alone.
        foreach (var (button, value) in multiplierButtons.Zip(multiplierValues))
            button.IsInteractable = isOn && CurrentMultiplier + value <= MaxMultiplier;
        closeButton.IsInteractable = balance.Get<Engine.Button>()!.IsInteractable = isOn;
    }

    void RedirectToStore()
    {
        PurchaseProxy.CurrentPurchasePoint = purchasePoint;
        GameStoreManager.Instance.ShowStore(
            Meta.LeaguesMultiplierCostCoins ? "" : Texts.Say("gems_upper", "GEMS"), OnCloseCallback);
    }

    void OnAddMultiplierSuccess(bool success, int index)
    {
        if (!IsWorking || IsDestroyed)
            return;

        UpdateMultiplierCosts();
        ToggleButtonsInteractable(true);
        // The text is set in both cases but shown only after a failure; a success hides an older
        // error.
        errorText.Text = NotDone;
        errorText.Object.IsOn = !success;
        if (success)
            Run(Launch(index));
    }

    IEnumerator Launch(int index)
    {
        var button = multiplierButtons[index].Object;
        balance.Text.Set(Currency.Balance());
        Sparks.Burst(button);
        // Sends one piece for each tenth of the step, from 1 to 10: a step of 0.5 sends 5, and one
        // of 2 sends 10. The flight isn't awaited, so the pause below runs beside it.
        Pour(Object, "apple", (int)Math.Clamp(multiplierValues[index] * 10, 1, 10), button, rocket);
        yield return Wait.RealSeconds(0.75);

        TZAudioController.Play("LadderStep");
        // The label keeps the old multiplier until now, because the answer itself renews only the
        // prices.
        currentMultiplierText.Text = FormatMultiplierString(CurrentMultiplier);
        currentMultiplierText.Object.Punch(0.3f, 0.45f, vibrato: 0, elasticity: 0.5f);
        rocket.PunchPosition(new(40, 40), 0.45f, vibrato: 0);
        Sparks.Burst(rocket, reach: 2);
        yield return currentMultiplierOverlay.Fade(0.15f, 0.15f);
        yield return currentMultiplierOverlay.Fade(0, 0.3f);
    }

    void OnMyGuildUpdate() => UpdateMultiplierCosts();
}
