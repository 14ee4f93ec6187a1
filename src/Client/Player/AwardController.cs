using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

/// <summary>
/// Shows awards from the server and from links, one after the other in the same popup. They wait until the player has
/// collected them.
/// </summary>
public sealed class AwardController : MonoSingleton<AwardController>
{
    /// <summary>
    /// What the popup shows, and what flies to a balance when the player takes it; an amount of -1 means nothing.
    /// </summary>
    /// <param name="Count">The number that is shown with the picture; empty for a message without a gift.</param>
    sealed record Message(
        string Title, string Text, string Button, string Picture, string Count = "", string CollectType = "credits",
        decimal CollectAmount = -1);

    Award currentAward;
    TZMessagePopup? popup;
    bool waits;

    /// <summary>Whether the current award is still shown. Its coins may be flying already.</summary>
    bool IsShowing => popup.Alive() is { Object.IsActive: true } && ServerHandler.Awards.Contains(currentAward);

    /// <summary>
    /// Whether the player has another message to read. All messages share one popup, so an award would replace it.
    /// </summary>
    bool IsPopupTaken =>
        TZWindowManager.Instance?.IsWindowInQueue<TZMessagePopup>() is { } other && other != popup.Alive();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static string Ok => Texts.Say("ok_upper", "OK");

    static string Collect => Texts.Say("collect_upper", "COLLECT");

    /// <summary>Shows the next award. A popup that is still open with the one before is filled anew.</summary>
    /// <returns>Whether there is none, so that the popup may close.</returns>
    public bool FetchAwards()
    {
        if (SceneDictator.GetActiveSceneType() == SceneType.Bootstrap || IsShowing)
            return false;
        if (App.Player is { HasReinstallDataPending: true, Id: Player.NoId })
            return false; // their earlier balance is restored after the level, and would replace this one

        foreach (var award in ServerHandler.Awards.Where(IsFeatureThere).ToArray())
        {
            if (award.Id == currentAward.Id && TZWindowManager.Instance?.ShowingWindow<TZMessagePopup>() == true)
                return false; // the player may be taking it just now

            if (Describe(award) is { } message)
            {
                waits = IsPopupTaken;
                if (waits)
                    return false;

                currentAward = award;
                Show(message);
                return false;
            }

            // There is no message for this award. It is given at once, so that those behind it don't wait for ever.
            ServerHandler.Instance.CashOutAward(award.Id);
        }

        return true;
    }

    /// <summary>The player takes the award.</summary>
    /// <returns>Whether the popup may close; else it shows the next one.</returns>
    public bool OnClickCollect()
    {
        var isNewLevel = currentAward.Kind == "level" && SceneDictator.IsInGameScene;
        ServerHandler.Instance.CashOutAward(currentAward.Id);
        CurrencyController.HandleBalanceChanged(CurrencyType.Credits);
        CurrencyController.HandleBalanceChanged(CurrencyType.Gems);
        if (!isNewLevel)
            return FetchAwards();

        Meta.OnLevelAwarded(); // the player goes on at the new level
        return true;
    }

    protected override void InitMonoSingleton()
    {
        ServerHandler.Instance.OnAwardsArrived += HandleUpdateFromServer;
        TZWindowManager.Instance?.OnWindowClosed += OnWindowClosed;
        FetchAwards();
    }

    protected override void OnPause(bool paused)
    {
        if (!paused)
            FetchAwards();
    }

    protected override void OnDestroy() => ServerHandler.Instance.OnAwardsArrived -= HandleUpdateFromServer;

    void HandleUpdateFromServer() => FetchAwards();

    void OnWindowClosed()
    {
        if (waits)
            FetchAwards();
    }

    /// <summary>
    /// Whether the product has what the award contains, in the player's language. Otherwise the award is kept, and not
    /// shown.
    /// </summary>
    static bool IsFeatureThere(Award award) => award.Kind switch
    {
        "pet_cards" => KLVPetsManager.Instance != null,
        "zoo_tiles" => TZDailyChallengeManager.Instance != null && TZDailyChallengeManager.CurrentLanguageSupported,
        _ => true,
    };

    void Show(Message message)
    {
        popup = Meta.ShowUGUIMonolith<TZMessagePopup>();
        if (popup == null)
            return;

        popup.SetupMessage(
            message.Title, message.Text, [true, false], [message.Button, Ok],
            buttonCallbacks: [OnClickCollect, OnClickCollect],
            collectAmount: App.GetBehavior().GameplayBehavior.ShowCoinCollectOnServerCoinAwardPopup
                ? message.CollectAmount
                : -1,
            collectType: message.CollectType);
        if (message.Count != "")
            popup.ShowAward(message.Picture, message.Count);
        else
            popup.Picture = message.Picture;
    }

    static Message? Describe(Award award)
    {
        var amount = award.Amount.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers);
        return award.Kind switch
        {
            "credits" => Gift("coin", "you_have_been_gifted", "You have been gifted\n{0} coins!"),
            "gems" => Gift("gem-stone", "you_have_been_gifted_gems", "You have been gifted\n{0} gems!"),
            "pets_food" => Gift(
                "pet-food", "you_have_been_gifted_pets_food", "You have been gifted\n{0} pet supplies!"),
            "pet_cards" when KLVPetsManager.GetPet(award.Amount.Whole()) is { } pet =>
                One(pet.Info.CardIcon, "you_have_been_gifted_pets_card", "You have been gifted\n1 pet card!", Collect),
            "zoo_tiles" =>
                One("zoo/paws", "you_have_been_gifted_zoo_tile", "You have been gifted\n1 zoo tile!", Ok),
            "hint_a" => Tokens("light-bulb", "hint_upper", "HINT"),
            "hint_b" => Tokens("magic-wand", "mega_hint_upper", "MEGA HINT"),
            "hint_c" => Tokens("bullseye", "pick_hint_upper", "PICK HINT"),
            "no_ads" => News("crescent-moon", "no_more_ads_upper", "NO MORE ADS", Texts.Say(
                "you_now_have_no_ads_time", "You now have some no-ads time.\n\nThank you for your support!")),
            "level" => News("trophy", "level_award_upper", "LEVEL AWARD", Texts.Say(
                "level_progress_changed", "Your level progress has been changed!")),
            "name_change" => News("open-book", "name_changed_upper", "NAME CHANGED",
                Texts.Say("name_changed_desc", "Your name has been changed to:") + Markup.Escape($"\n{award.Text}")),
            _ => null,
        };

        Message Gift(string picture, string key, string text) =>
            Award(picture, Texts.Say(key, text).Replace("{0}", amount), Collect, amount);

        Message One(string picture, string key, string text, string button) =>
            Award(picture, Texts.Say(key, text), button, "1");

        Message Tokens(string picture, string key, string name) => Award(picture,
            $"{Texts.Say("you_have_been_gifted_x", "You have been gifted")}\n{award.Amount} {Texts.Say(key, name)}",
            Ok, amount);

        Message Award(string picture, string text, string button, string count) =>
            new(Texts.Say("award_upper", "AWARD"), text, button, picture, count, award.Kind, award.Amount);

        Message News(string picture, string key, string title, string text) =>
            new(Texts.Say(key, title), text, Ok, picture);
    }
}
