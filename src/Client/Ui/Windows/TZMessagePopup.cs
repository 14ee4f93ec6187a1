using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

/// <summary>
/// The game's message box: a title, a message, and one or two answers. An answer closes it unless its callback says no,
/// for example to let the player try again.
/// </summary>
public class TZMessagePopup : Popup
{
    // Pictures.
    public const string Gift = "gift", OpenedGift = "gift-open", Purchase = "shopping-bags";

    /// <summary>A place below the level's title, for a balance in the middle.</summary>
    static readonly Vector2 BelowTitle = new(0, -180);

    const float PictureHeight = 360;

    /// <summary>How long a balance of coins counts. A message is shorter than a gift.</summary>
    const float CountSeconds = 0.5f;

    Ribbon title = null!;
    Flow scene = null!;
    OpeningGift? gift;
    Label message = null!;
    CloseButton closeButton = null!;
    PushButton first = null!, second = null!;

    Func<bool>?[]? currentButtonCallbacks;
    Action? onClose;
    int dialogClickedIndex = -1;
    int setups;

    string showCollectType = "";
    decimal showCollectAmount = -1;
    SceneObject? collect;

    /// <summary>The picture of the message, or an empty text.</summary>
    public string Picture
    {
        get;
        set
        {
            field = value;
            scene.Place.DestroyChildren();
            scene.Place.IsOn = value != "";
            if (value != "")
                Showcase.AddTo(scene, value is Purchase or OpenedGift ? Sky.Dusk : Sky.Deep, value, PictureHeight);
        }
    } = "";

    /// <summary>Tells the player that a network is needed, above all other popups.</summary>
    public static void TellOffline() =>
        App.GetBehavior().MetaGameBehavior.ShowUGUIFlyOut<TZMessagePopup>()?.SetupInternetRequired();

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false }); // its answers say what Escape does
        ui.Card(card => card
            .Title(out title, "", "")
            .Close(out closeButton, Close, byTapBeside: false)
            .TapBeside(HarmlessWayOut)
            .Column(column => scene = column)
            .Text(out message)
            .Answers(answers => answers
                .Primary(out first, "", "", () => OnDialogClick(0))
                .Quiet(out second, "", "", () => OnDialogClick(1))));
        first.Object.Add(new EscapeKey(FirstAnswer));
    }

    /// <param name="buttonCallbacks">Each answers whether the message may close.</param>
    /// <param name="collectAmount">
    /// The amount of a reward that flies to its balance before the answer. For a pet's card, the number of the pet.
    /// </param>
    /// <param name="collectType">"credits", "gems", "hint_a", "hint_b", "hint_c", "pets_food", "pet_cards".</param>
    public void SetupMessage(
        string titleTxt, string messageTxt, bool[] shownButtons, string[] buttonTexts, bool showClose = false,
        Func<bool>?[]? buttonCallbacks = null, decimal collectAmount = -1, string collectType = "credits",
        Side textAlignment = Side.Centre, Action? onClose = null)
    {
        setups++;
        Stage.Input.HearOnce(); // an answer may lead to the next message, with the same buttons
        Picture = "";
        gift = null;
        title.Text = titleTxt;
        title.Object.IsOn = titleTxt != "";
        message.Text = messageTxt;
        message.Style = message.Style with { Anchor = textAlignment };
        currentButtonCallbacks = buttonCallbacks;
        this.onClose = onClose;

        foreach (var (index, button) in new[] { first, second }.Index())
        {
            button.Object.IsOn = shownButtons[index];
            button.Text = buttonTexts[index];
            button.IsInteractable = true;
        }

        closeButton.Object.IsOn = showClose;
        PrepareReward(collectAmount, collectType);
        if (collect == null)
            DeviceKeypressManager.AddBackAction(HandleBackPressed);
    }

    /// <summary>Shows an award. It comes out of its box, and flies on from there.</summary>
    public void ShowAward(string thing, string amount)
    {
        gift = OpeningGift.AddTo(scene, thing, amount);
        scene.Place.IsOn = true;
    }

    /// <summary>Shows the picture of a lost connection.</summary>
    public void ShowTornLine()
    {
        scene.TornLine();
        scene.Place.IsOn = true;
    }

    public void SetupInternetRequired(Func<bool>?[]? buttonCallbacks = null)
    {
        SetupMessage(
            Localization.Localize("internet_required_upper", "INTERNET REQUIRED"),
            Localization.Localize("connection_required_explanation",
                "Sorry, internet connection required.\n\n" +
                "Please make sure you are connected to the internet and try again!"),
            [true, false], [Localization.Localize("ok_upper", "OK"), "NULL"], buttonCallbacks: buttonCallbacks);
        ShowTornLine();
    }

    public void SetupPurchaseFail(Func<bool>?[]? buttonCallbacks = null)
    {
        SetupMessage(
            Localization.Localize("purchase_failed_upper", "PURCHASE FAILED"),
            Localization.Localize("purchase_failed_explanation",
                "Something went wrong with your purchase.\n\nPlease try again!"),
            [true, false], [Localization.Localize("ok_upper", "OK"), "NO"], buttonCallbacks: buttonCallbacks);
        Picture = Purchase;
    }

    public override void Close()
    {
        onClose?.Invoke();
        base.Close();
    }

    public void OnDialogClick(int index)
    {
        dialogClickedIndex = index;
        var amount = showCollectAmount;
        showCollectAmount = -1; // it is paid only once, even after further taps

        if (showCollectType == "pet_cards" && KLVPetsManager.GetPet(amount.Whole()) is { } pet)
            Run(ShowCard(pet, index == 0 ? first : second));
        else if (amount > 0 && collect != null)
            Collect(collect, amount, index == 0 ? first : second);
        else
            DoCloseCallbacks();
    }

    /// <summary>Does the same as the close button, or as the first answer if there is none.</summary>
    public void HandleBackPressed()
    {
        if (closeButton.Object.IsOn || currentButtonCallbacks?.FirstOrDefault()?.Invoke() != false)
            Close();
    }

    protected override void OnDisable()
    {
        DeviceKeypressManager.RemoveBackAction(HandleBackPressed);
        currentButtonCallbacks = null;
        dialogClickedIndex = -1;
    }

    /// <summary>
    /// The button that closes the message without consequences: the close button or a single answer. A reward waits for
    /// its answer.
    /// </summary>
    Button? HarmlessWayOut() => collect != null || showCollectAmount >= 0 ? null
        : closeButton.Object.IsOn ? closeButton
        : !second.Object.IsOn && currentButtonCallbacks?.FirstOrDefault() == null ? first : null;

    /// <summary>
    /// The answer that the Escape key gives if there is no close button. Of two, the first changes nothing.
    /// </summary>
    Button? FirstAnswer() =>
        collect != null || showCollectAmount >= 0 || closeButton.Object.IsOn ? null : first;

    void DoCloseCallbacks()
    {
        if (dialogClickedIndex < 0)
            return; // another answer was given before the coins had arrived

        var before = setups;
        var mayClose = currentButtonCallbacks?.ElementAtOrDefault(dialogClickedIndex)?.Invoke() ?? true;
        dialogClickedIndex = -1;
        if (mayClose && setups == before) // otherwise the callback has set the next message
            Close();
    }

    /// <summary>Shows the balance that the reward will fly to. Kinds without one are answered at once.</summary>
    void PrepareReward(decimal amount, string kind)
    {
        showCollectAmount = amount;
        showCollectType = kind;
        collect?.Destroy();
        collect = null;
        if (amount <= 0 || RewardBalance(kind) is not { } currency)
            return;

        collect = new SceneObject("Reward", Object).Fill();
        Vector2? place = currency.Anchor.X == 0.5f ? BelowTitle : null;
        if (currency == Currency.Coins)
            GridCoinCollectAnimationInstantiator.On(collect);
        else
            CurrencyCollectAnimation.Add(collect, currency, position: place).StatView.UpdateBalance(instantly: true);
    }

    void Collect(SceneObject reward, decimal amount, PushButton from)
    {
        var balance = RewardBalance(showCollectType)!.Balance();
        from.IsInteractable = false;
        var origin = gift?.Content ?? from.Object;
        if (reward.Find<CurrencyCollectAnimation>() is { } animation)
        {
            animation.OnCompleteCallback = Answer;
            animation.Play(balance, balance + amount, originObject: origin);
            return;
        }

        var coins = GridCoinCollectAnimationInstantiator.On(reward);
        coins.OnCompleteCallback = Answer;
        coins.SetCoinStartPosition(origin);
        coins.Play(balance, balance + amount, textTickTime: CountSeconds);

        void Answer()
        {
            from.IsInteractable = true;
            DoCloseCallbacks();
        }
    }

    /// <summary>Lets the card fly out of its box or of the button, and its bar rise.</summary>
    IEnumerator ShowCard(KLVPet pet, PushButton from)
    {
        var cell = new SceneObject("Pet card", Object) { Anchor = new(0.5f, 1), Y = -270 };
        var card = PetsCardStatView.Setup(cell, pet, pet.Cards);
        from.IsInteractable = false;
        cell.Grow(1, 0.6f, from: 0.2f);
        yield return cell.Move(cell.Position, 0.6f, Ease.OutCubic, from: cell.PositionOn(gift?.Content ?? from.Object));
        yield return card.OnPetCardRewardAction(pet.Cards + 1).After(0.4f);
        yield return Wait.RealSeconds(1);

        cell.Destroy();
        from.IsInteractable = true;
        DoCloseCallbacks();
    }

    static Currency? RewardBalance(string kind) => kind switch
    {
        "credits" => Currency.Coins,
        "gems" => Currency.Gems,
        "pets_food" => Currency.PetFood,
        "hint_a" => Currency.Hints,
        "hint_b" => Currency.MegaHints,
        "hint_c" => Currency.PickerHints,
        _ => null,
    };
}
