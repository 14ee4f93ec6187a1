/*
 * Holds the options that word games have in common: error logs, pages of hacks, shortcuts through
 * levels, and switches for the game's behavior. VelmoraSROptionsMain names this class in its With
 * list. Actions go to HackBehavior, WordRegion or the meta game, each looked up when an option is
 * used, so no reference to an earlier one is kept. The static using allows reward types such as
 * COINS to be written bare.
 */
using Glyphora.Client.Features.Pets;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Debug;

/// <summary>What the menu begins with in every word game.</summary>
public sealed class WordGame : OptionPage
{
    static HackBehavior Hacks => HackBehavior.Current;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    [Option("Logs", "Copy Client Errors")]
    public void CopyErrors() => ClipboardHelper.ClipBoard = ClientErrors.Text;

    [Option("Logs", "Share Client Errors")]
    public void ShareErrors()
    {
        // The text goes to the clipboard first, so it is still at hand if the tester cancels the
        // sharing.
        CopyErrors();
        SharePlugin.Share(ClientErrors.Text, subject: "Latest Error Logs", emailBody: ClientErrors.Text);
    }

    [Option("QA Hacks", "Leagues Hacks", 6)]
    public void LeaguesHacks() => Open<SROptions_Leagues>();

    [Option("QA Hacks", "Alphabetv2 Hacks", 8)]
    public void ToggleAlphabetHacks() => Open<SROptions_Alphabet>();

    [Option("Features", "The Library", 26)]
    public void ShowTheLibraryHacks() => Open<SROptions_TheLibrary>();

    [Option("Features", "Pets", 27)]
    public void ShowKLVPetsHacks() => Open<SROptions_KLVPets>();

    /// <summary>Shows one gift with all that a gift can hold. The cards of the pets lie anywhere but on top.</summary>
    [Option("Features", "Gift Reward Test", 30)]
    public void ShowTZGiftRewardPopupTest()
    {
        // Seven gifts to start with. COINS stands in the list twice, as 100 and as 50, in two
        // separate entries.
        List<GiftReward> rewards =
        [
            new(COINS, 100), new(DailyChest_Gold, 100), new(HINTS_A, 10), new(HINTS_B, 10), new(HINTS_C, 10),
            new(PET_FOOD, 5), new(COINS, 50),
        ];
        // Adds at most two cards. It stops early when the game has no pets or no random pet is
        // found, and the popup then shows fewer cards or none. The lower bound of 1 keeps the
        // first gift, 100 COINS, at the head. The upper bound grows with the list: 7 for the first
        // card, 8 for the second.
        for (var card = 0; card < 2 && Meta.SupportsPets && KLVPetsManager.GetRandomPet() is { } pet; card++)
            rewards.Insert(Stage.Current.Dice.Next(1, rewards.Count), new(COLLECTABLE_CARD, 1, pet));
        // When no popup can be had, the list is dropped without a message.
        Meta.ShowUGUIFlyOut<TZGiftRewardPopup>()?.Setup(rewards, GiftRewardSource.QA_HACK);
    }

    /// <summary>
    /// Needs a word region on the stage; without one the press does nothing.
    /// </summary>
    [Option("Game", "Grant A Word", 100)]
    public void GrantExtraWord() => WordRegion.Instance?.Hack_GrantWord();

    [Option("Game", "Complete Level", 105)]
    public void CompleteLevel() => Hacks.Hack_CompleteLevelBehavior();

    [Option("Game", "Complete Chapter", 106)]
    public void CompleteChapter() => Hacks.Hack_CompleteChapterBehavior();

    [Option("Game", "Current Level Info", 110)]
    public void DisplayLevelInfo() => View("Current Level Info", SRDebugger_Instantiator.GetGameLevelInfo);

    [Option("Game", "Current Level Tracking", 111)]
    public void DisplayLevelTracking() =>
        View("Current Level Tracking", SRDebugger_Instantiator.GetGameLevelTrackingInfo);

    [Option("Game", "Extra Required Words HUD", 201)]
    public void ExtraReqWordsHUD() => View("Extra Required Words HUD", SRDebugger_Instantiator.GetWordsInfo);

    [Option("Tap to reveal spaces", "Enabled", 115)]
    public bool ToggleTapToRevealSpace
    {
        // The flag belongs to the class WordRegion and not to an instance, so it can be set before
        // any region exists.
        get => WordRegion.HackTapToReveal;
        set => WordRegion.HackTapToReveal = value;
    }

    [Option("Debug", "Dynamic Log Banner", 302)]
    public bool Show
    {
        get => DebugBanner.IsShown;
        set => DebugBanner.IsShown = value;
    }
}
