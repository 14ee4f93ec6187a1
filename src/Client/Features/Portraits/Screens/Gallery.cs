/*
 * Holds the helpers that the portrait screens share, and builds the two lobby entries. Wear is the
 * way in which these screens change the player's picture: it updates the profile, then posts
 * OnAvatarChanged, on which open screens redraw themselves. Visit and Play both work through a
 * window's ActionOnClose, which decides what happens after a popup closes. The lobby entries read
 * the profile and the running period again whenever their spot is updated.
 */
using Glyphora.Client.Features.Clubs;
using Periods = Glyphora.Client.Features.Portraits.EMGPortraitCollectionController;

namespace Glyphora.Client.Features.Portraits;

/// <summary>What the screens of the portraits share.</summary>
static class Gallery
{
    public const string OnAvatarChanged = nameof(OnAvatarChanged);

    /// <summary>
    /// Without club data, this gives a fresh profile on every read, so changes to it would be lost.
    /// Wear therefore writes to clubs.MyProfile.
    /// </summary>
    public static Profile Me => LeaguesManager.DAO?.MyProfile ?? new() { AvatarId = 0 };

    /// <summary>
    /// A negative avatar number is raised to 0 before the lookup.
    /// </summary>
    public static string Worn => AvatarConfig.Members.GetAvatarSpriteByID(Math.Max(0, Me.AvatarId), Me.Portrait_ID);

    public static string TitleOf(string collection) =>
        TZPortraitDataController.GetLocalizedCollectionName(collection).ToUpperInvariant();

    public static List<string> Unlocked(string collection) =>
        TZPortraitDataController.Instance?.GetUnlockedPortraitsByCollection(collection) ?? [];

    public static void Wear(int avatar, string portrait)
    {
        // Nothing is sent or posted if there is no club data or the picture is already worn.
        if (LeaguesManager.DAO is not { } clubs || (Me.AvatarId, Me.Portrait_ID) == (avatar, portrait))
            return;

        (clubs.MyProfile.AvatarId, clubs.MyProfile.Portrait_ID) = (avatar, portrait);
        ProfileChanges.CountPicture();
        clubs.UpdateMyProfileInfo(force: true);
        Bus.Post(null, OnAvatarChanged);
    }

    public static W? Open<W>(bool asFlyout) where W : Popup, new() =>
        asFlyout ? ClubKit.Meta.ShowUGUIFlyOut<W>() : ClubKit.Meta.ShowUGUIMonolith<W>();

    /// <summary>
    /// Closes a popup to show another one. After that, the first one opens again, unless the player has begun to play.
    /// </summary>
    public static void Visit<TOther, TBack>(TBack popup) where TOther : Popup, new() where TBack : Popup, new()
    {
        // The popup must have a VLMWindow. Its close action is taken off before closing, so that
        // it doesn't run during the detour, and is handed to the reopened popup.
        var window = popup.Get<VLMWindow>()!;
        var isFlyout = popup.Get<TZFlyoutWindow>() != null;
        var wayBack = window.ActionOnClose;
        window.ActionOnClose = null;
        popup.Close();
        Open<TOther>(isFlyout)?.Get<VLMWindow>()?.ActionOnClose += () => Stage.Current.Routines.Run(Return());

        System.Collections.IEnumerator Return()
        {
            // The other popup is given the rest of the frame to close. If a scene is loading by
            // then, the player has gone to play, so the first popup stays closed and its close
            // action is dropped.
            yield return Wait.EndOfFrame;
            if (!ClubKit.Meta.IsLoadingScene)
                Open<TBack>(isFlyout)?.Get<VLMWindow>()?.ActionOnClose += wayBack;
        }
    }

    public static void Play(Popup popup)
    {
        // Cleared so that closing to play doesn't bring back a popup that Visit would reopen.
        popup.Get<VLMWindow>()?.ActionOnClose = null;
        popup.Close();
        if (SceneDictator.GetActiveSceneType() == SceneType.Lobby)
            ClubKit.Meta.PlayGame();
    }

    public static T Timer<T>(this T flow) where T : Flow
    {
        // Without a manager, the time left is zero.
        flow.Countdown(out var timer, () => Periods.Instance?.GetTimeRemaining() ?? default);
        timer.Wording = left => string.Format(
            Texts.Say("portraits_timer", "{0}d {1}h {2}m {3}s"), left.Days, left.Hours, left.Minutes, left.Seconds);
        return flow;
    }
}

/// <summary>
/// The two entries in the lobby. The player's picture opens the gallery; the portrait that is being uncovered opens the
/// current period.
/// </summary>
static class PortraitButtons
{
    public static void BuildEntry(LobbySpot spot)
    {
        var picture = spot.Object.Draw();
        spot.Object.Pressable(() => Gallery.Open<PortraitCollectionPopup>(asFlyout: false));
        spot.ShowWhile(
            () => GameEcon.IsEnabledAndLevelMet(App.Player.Level, App.GetGameEcon().PortriatCollectionUnlockLevel),
            () => picture.Name = Gallery.Worn);
    }

    public static void BuildEvent(LobbySpot spot)
    {
        var button = spot.Button("apple", OnClick);
        spot.ShowWhile(() => Periods.Running != null, UpdateState);

        void OnClick()
        {
            // A period that hasn't been started is announced first. After a level, either popup
            // opens as a flyout.
            if (Periods.Running is { HasStartedInstance: true })
                Gallery.Open<PortraitCollectionEventPopup>(spot.IsLevelComplete);
            else
                Gallery.Open<PortraitCollectionEventStartPopup>(spot.IsLevelComplete);
        }

        void UpdateState()
        {
            var period = Periods.Running!;
            var collection = period.ChosenCollection;
            var isNews = period.ShowUnlockedPortrait;
            // An empty name means that no portrait is left to uncover. The cases below are tried
            // in order: an unstarted period shows the next portrait, news shows the newest
            // unlocked one, a finished collection shows its reward, and otherwise the next
            // portrait stands with its progress. The percentage is cut, not rounded: 0.456 gives
            // 45%.
            var next = Periods.GetNextUnlockedPortrait(collection);
            (button.Picture, button.Note) =
                !period.HasStartedInstance && next != "" ? (next, Texts.Say("event_upper", "EVENT"))
                : isNews ? (Gallery.Unlocked(collection).LastOrDefault(next), "100%")
                : next == "" ? (Periods.GetCollectionRewardPotrait(collection), "100%")
                : (next, $"{(int)(100 * Periods.Instance!.PartOf(collection))}%");
            button.Badge = isNews ? "!" : "";
        }
    }
}
