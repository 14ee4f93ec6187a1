namespace Glyphora.Client;

/// <summary>
/// Everything that may open by itself when the player arrives somewhere, in the order in which it is asked.
/// <see cref="AutoPopups"/> knows where each may come, and after which nothing more does.
/// </summary>
public enum PopupStep
{
    Consent, ProgressRestored, PushPrompt, StoryVote, CalendarHint, DailyBonus, SnakeSale, TournamentResults,
    SubscriptionReward, OlderPiggyBank, Alphabet, Review, FriendInvite, RestoreProgress, ProductPopup, LiveEvents,

    // Offers. After the appreciation pack nothing more comes, after the others no bundles.
    StarterPack, LimitedPack, UpstreamSale, AppreciationPack, WaterfallSale,

    AdvancedPlayer, GameOfTheDay, EmailCollection, Milestones,

    // Lessons: one at most.
    HintTutorial, EventTutorial, PetTutorial,

    PetNews, Recommend, MysteryGift, FreeHintVideo, BalloonVideo,

    // The first one replaces the second.
    AdsControl, Bundles,

    ChallengeTasks, WelcomeGift, DailyVerse, NewerPiggyBank, PickerCompensation, VideoButtonPrompt, SceneExtras,
    Jigsaw,
}
