/*
 * Decides when the clubs' button in the lobby is hidden or locked, and plays the animation in
 * which its padlock breaks. OnStart goes on to OnGameUIReady at once if the game's UI is ready, or
 * else waits for the event; OnGameUIReady checks the conditions and runs the Unlock coroutine. A
 * saved preference, written at the coroutine's end, keeps a finished animation from playing again,
 * and a flag that the Stage holds rules it out once OnLeavingScene has been called.
 */
using System.Collections;
using SkiaSharp;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>Hides or locks the clubs' button in the lobby. Some products show how the lock breaks.</summary>
public sealed class UnlockableUILeagues : TZUnlockableUIElement
{
    const string UnlockShown = "OSLLeaguesUnlockShown";

    /// <summary>Whether the clubs are open and the player has never been in one.</summary>
    public static bool IsNews => LeaguesManager.IsAvailable()
        && LeaguesManager.Instance is { InitialResponseSuccess: true }
        && DAO.MyProfile is { HasJoinedClub: false, GuildServerId: -1 };

    /// <summary>
    /// A negative display level hides the button at every player level. Otherwise only a locked
    /// button can be hidden: when the unlock level is -1, or while the player is below the display
    /// level. With a display level of 5, a locked button is hidden at level 4 and shows at level 5.
    /// </summary>
    protected override bool FeatureHidden => Econ.LeaguesButtonDisplayLevel < 0
        || FeatureLocked && (UnlockLevel == -1 || Meta.PlayerLevel < Econ.LeaguesButtonDisplayLevel);

    protected override bool FeatureLocked => !LeaguesManager.IsUnlocked;

    protected override int UnlockLevel => Econ.LeaguesUnlockLevel;

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>Remembers that the game's first scene is over. The lock breaks only in that one.</summary>
    internal static void OnLeavingScene(SceneType next) => Stage.One<FirstScene>().IsOver = true;

    protected override void OnStart()
    {
        base.OnStart();
        // A handler added after the event has fired would miss that firing, so the flag is checked
        // first.
        if (WordApp.DeferredEventHasFired)
            OnGameUIReady();
        else
            WordApp.DeferredGameUIReadyEvent += OnGameUIReady;
    }

    protected override void OnDestroy() => WordApp.DeferredGameUIReadyEvent -= OnGameUIReady;

    void OnGameUIReady()
    {
        // The clubs are already unlocked at this point; Unlock turns the padlock on again only to
        // show it breaking.
        if (Meta.SupportsLeaguesUnlockingAnimation && Meta.GetActiveSceneType() == SceneType.Lobby && !FeatureLocked
            && !Stage.One<FirstScene>().IsOver && !CPlayerPrefs.GetBool(UnlockShown))
            Run(Unlock(LockImage!));
    }

    IEnumerator Unlock(SceneObject padlock)
    {
        var home = padlock.Position;
        FramesToSkip = 9999;
        padlock.IsOn = true;
        yield return Wait.Seconds(0.2);
        yield return TZWindowManager.UntilAllAreClosed();

        var overlay = GameMaskOverlay.Instance;
        // Waiting for the other windows can take any length of time, so the count and the padlock
        // are set afresh after it.
        FramesToSkip = 9999;
        padlock.IsOn = true;
        overlay?.SetOptions(SKColors.Black.WithAlpha(128), fadeInDuration: 0.25f, fadeOutDuration: 0.15f);
        overlay?.ShowOnly(this, Object);
        yield return Wait.Seconds(0.2);

        yield return padlock.Grow(1.2f, 0.5f);

        TZAudioController.Play("KeyTurn");
        padlock.ShakeRotation(0.4f, strength: 50, vibrato: 30, randomness: 90);
        yield return Wait.Seconds(1);

        padlock.Fade(0, 0.1f);
        yield return padlock.Grow(1.5f, 0.2f);

        overlay?.CloseOverlay();
        FramesToSkip = 60;
        // Growing and shaking have changed the padlock, so its place, angle and size are put back.
        padlock.Position = home;
        padlock.Rotation = 0;
        padlock.Scale = new(1);
        UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>()?.ShowToolTip(
            Object, Texts.Say("leagues_unlocked", "LEAGUES UNLOCKED!\nJOIN A CLUB NOW!"), TopToolTip,
            offset: new(0, -5));
        // Written last, so an animation that is cut short isn't counted as shown.
        CPlayerPrefs.SetBool(UnlockShown, true);
    }

    sealed class FirstScene
    {
        public bool IsOver;
    }
}
