namespace Glyphora.Client.Features.PiggyBank;

/// <summary>
/// The bank's medal in the lobby. It opens the bank's window even while the bank is locked, since that window tells how
/// long it stays so.
/// </summary>
public sealed class UnlockableUIPiggyBankV4(PigMedal button) : TZUnlockableUIElement
{
    /// <summary>The medal in the lobby that is open now.</summary>
    public static UnlockableUIPiggyBankV4? PiggyBankV4Button =>
        Lobby.Find(LobbyEntry.NewerPiggyBank)?.Object.Get<UnlockableUIPiggyBankV4>();

    /// <summary>Points at the button during the tour.</summary>
    public SceneObject FTUXArrow => field ??= PointingHand.Add(Object, Object);

    protected override bool FeatureHidden => !Bank.IsEnabled;

    protected override bool FeatureLocked => Bank.IsLocked;

    static TZPiggyBankV4Manager Bank => TZPiggyBankV4Manager.Instance!;

    public static void Build(LobbySpot spot)
    {
        spot.Object.IsOn = false;
        if (spot.IsLevelComplete) // the player has just seen the pig itself
            return;

        var element = spot.Object.Add(new UnlockableUIPiggyBankV4(PigMedal.AddTo(spot.Object)));
        spot.Name("piggy_bank_upper", "PIGGY BANK");
        spot.ShowWhile(() => !element.FeatureHidden && Bank.Tier != "");
    }

    protected override void OnStart()
    {
        button.Clicked += OnClickOpen;
        if (!button.Counter.Object.IsOn)
            return;

        button.Counter.Fold(side: -1);
        button.Counter.Pop(side: -1).After(0.25f);
    }

    /// <summary>Keeps the medal as it is while a bank is being broken, so as not to give away the next one.</summary>
    protected override void UpdateLogic()
    {
        if (Bank.PurchasePopup == null)
            UpdateButton();
    }

    protected override void UpdateButton()
    {
        button.Figure.Show(Bank);
        button.Figure.Sparkles = Bank.IsFull ? 2 : 0;
        button.Padlock.IsOn = FeatureLocked;
        button.Counter.Object.IsOn = !FeatureLocked && !Bank.CanShowFTUX;
        button.Counter.Show(Bank);
    }

    protected override void OnClickLocked()
    {
    }

    void OnClickOpen()
    {
        if (Bank.PiggyBankV4Popup is { IsShowingFTUX: true } tour)
            tour.ShowFTUXStep2();
        else
            TZPiggyBankV4Popup.Open();
    }
}
