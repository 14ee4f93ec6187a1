/*
 * Stops a level that ran out of time or hit a bomb, and offers ways to go on. Build lays out the
 * parts for both cases, and OnStart then picks texts, price and picture by the state of the
 * gameplay controller, which the popup reads afresh instead of keeping a copy. GoOn resumes the
 * level. The store and the free coins close this popup and bring it back through Reopen, while
 * GiveUp hands over to one of two loss popups.
 */
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Shown when the time is over or a bomb has exploded. The player pays coins to go on, or gives up.</summary>
public sealed class NBRLevelFailPopup : Popup
{
    /// <summary>
    /// X and Y are where a tile comes to rest on the stage, and Turn is its final rotation. The
    /// four places lie to the left and right, so that the blast in the middle stays visible.
    /// </summary>
    static readonly (string Picture, float X, float Y, float Turn)[] Flung =
        [("fox", -280, 64, 22), ("four-leaf-clover", 290, 70, -18), ("basket", -312, -66, -12), ("bell", 304, -58, 16)];

    Ribbon title = null!;
    SceneObject scene = null!, stage = null!, alarm = null!, blast = null!;
    Label starText = null!, timerText = null!, text = null!;
    PushButton continueButton = null!, freeCoinsButton = null!;

    static NBRGameplayController Level => NBRGameplayController.Instance!;

    /// <summary>
    /// This is worked out on each use, so GoOn goes by the state at the moment of the press, not by
    /// the one that OnStart saw.
    /// </summary>
    static bool IsBomb => Level.CurrentState == NBRGameplayController.State.BombExploded;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false }); // so that nobody gives up by accident
        CurrencyStatView.AddOnTop(ui.Window, Currency.Coins, OpenStore);
        ui.Card(card => card
            .Title(out title, "", "")
            .View(out scene, "lake in the evening", LakeView.Evening, height: 296)
            .Row(row => row
                .Art(out _, "nimbrel-star", height: 72).Heading(out starText).Space()
                .Art(out _, "nimbrel-stopwatch", height: 72).Heading(out timerText), gap: 12)
            .Text(out text)
            .Push(out continueButton, Tone.Price, "", "", GoOn, width: 420, picture: "coin")
            .Push(out freeCoinsButton, Tone.Quiet, "free_coins_upper", "FREE COINS", OfferFreeCoins,
                width: 420, picture: "television")
            .Quiet(out _, "give_up_upper", "GIVE UP", GiveUp));
        // The scene's height and the stage's scale are picked for the same three shapes, so change
        // them together: 296 goes with 1, 400 with 1.2 and 440 with 1.25.
        scene.Add(new Shaped(shape => scene.Height = shape.Pick(296, 400, 440)));
        stage = new SceneObject("Stage", scene);
        stage.Add(new Shaped(shape => stage.Scale = new(shape.Pick(1, 1.2f, 1.25f))));
        // Alarm and blast share the middle of the stage. Both are built here because the cause is
        // looked up only in OnStart, which turns one of them off.
        alarm = stage.Pin("Alarm", new(0, -12), new(236));
        alarm.Draw("nimbrel-alarm");
        blast = stage.Pin("Blast", new(0, 2), new(430, 232));
        blast.Add(new Painting(Blast.PaintMoment, margin: 60, state: "blast"));
    }

    protected override void OnStart()
    {
        // A level that is being played or is completed has nothing to rescue, so the popup closes
        // before it fills in a price.
        if (Level.CurrentState is NBRGameplayController.State.Playing or NBRGameplayController.State.Completed)
        {
            Close();
            return;
        }

        starText.Text = $"{Level.CurrentPoints}";
        timerText.Text = LevelClock.TimeFormat(Level.CurrentLevel.TimeRemaining);
        var econ = NBRDataController.Econ;
        if (IsBomb)
        {
            title.Text = Texts.Say("bomb_exploded", "Bomb Exploded!");
            text.Text = Texts.Say("bombs_level_fail", "Continue without bombs?");
            // The price is only displayed here. It has to belong to the rescue that GoOn picks for
            // the same state: BombSaveCost to NoBombsSave, ExtraTimeCost to ExtraTimeSave.
            continueButton.Text = $"{econ.BombSaveCost}";
        }
        else
        {
            title.Text = Texts.Say("time_is_up", "Time is up!");
            text.Text = string.Format(
                Texts.Say("timeout_level_fail", "Get an extra {0} seconds and continue."),
                Level.CurrentLevel.LevelDefinition.ExtraTime);
            continueButton.Text = $"{econ.ExtraTimeCost}";
        }

        freeCoinsButton.Object.IsOn = AdsUIController.VideoAdsAllowed;
        blast.IsOn = IsBomb;
        alarm.IsOn = !IsBomb;
        if (IsBomb)
            Burst();
        else
            alarm.PunchRotation(by: 12, seconds: 1.6f, vibrato: 10); // the alarm still rings
    }

    /// <summary>Lets the tiles fly off that lay around the bomb.</summary>
    void Burst()
    {
        // The blast starts to breathe only when it has grown to full size, so the two animations
        // don't overlap.
        blast.Grow(1, 0.5f, Ease.OutBack, from: 0.2f).Then(() => blast.Breathe(to: 1.05f, seconds: 0.5f));
        foreach (var (picture, x, y, turn) in Flung)
        {
            // Each call pins four new tiles and removes none, so Burst should run once for a
            // stage.
            var tile = stage.Pin("Tile", default, new(104));
            tile.Add(new PictureTile { Name = picture });
            // The tiles start almost in the middle, at (0, 10), and fly apart; the fox, for
            // example, ends at (-280, 64). Moving and turning take 0.6 seconds, but growing only
            // 0.4, so they reach full size in flight.
            tile.Move(new(x, y), 0.6f, Ease.OutBack, from: new(0, 10));
            tile.Turn(turn, 0.6f, Ease.OutQuad, from: 0);
            tile.Grow(1, 0.4f, Ease.OutQuad, from: 0.3f);
        }
    }

    static void Reopen() => Meta.ShowUGUIMonolith<NBRLevelFailPopup>();

    void GoOn()
    {
        if (IsBomb)
            Level.NoBombsSave();
        else
            Level.ExtraTimeSave();
        Close();
    }

    void OfferFreeCoins()
    {
        if (Meta.ShowUGUIMonolith<TZFreeHintPopup>() is { } offer)
        {
            offer.InitWithTag(
                HeyZapAdTag.rewarded_level_complete, "nbr_level_failed_rewarded", CurrencyRewardType.Coins);
            // This popup closes below, so the offer itself has to bring the player back to the
            // choice between paying and giving up.
            offer.OnClose = Reopen;
        }

        Close();
    }

    void OpenStore()
    {
        TZStoreProxy.Open(TrackerPurchasePoints.NBR_Level_Fail, outOfCredits: false, onClose: Reopen);
        Close();
    }

    void GiveUp()
    {
        // Without a collections manager the result is null, which isn't true, so the plain loss
        // popup follows. Its GiveUp also ends the level through LevelFailed; this method doesn't
        // do that itself.
        if (NBRCollectionsManager.Instance?.ShowLossProgress(Level.CurrentLevel.ImageSetIndex) == true)
            Meta.ShowUGUIMonolith<NBRCollectionLossPopup>();
        else
            NBRLevelCompleteFailPopup.GiveUp();
        Close();
    }
}
