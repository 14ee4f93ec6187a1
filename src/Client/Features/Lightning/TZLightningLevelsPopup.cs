/*
 * Builds the card for the most common case, an unfinished event that pays coins, and lets Setup
 * adapt it to the handler. Setup should come before OnStart, whose Strike routine reads the
 * handler to fill the goal bar and to decide whether to celebrate. When the reward is ready, the
 * collect button replaces the other ways out, and OnClick_CollectButton pays and closes.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Lightning;

/// <summary>Explains the lightning levels, shows how many are won, and pays the reward.</summary>
public sealed class TZLightningLevelsPopup : EventPopup
{
    /// <summary>
    /// Forks count from the middle of the view, so this height gives them 220 up and 220 down. The
    /// lowest ends, at -160, stay 60 above the bottom.
    /// </summary>
    const float ViewHeight = 440;

    /// <summary>The bolts between the clouds and the hills, measured from the middle of the view.</summary>
    static readonly (Vector2 Start, Vector2 End)[] Forks =
    [
        (new(-235, 110), new(-310, -150)), (new(-215, 110), new(-160, -70)),
        (new(245, 110), new(315, -160)), (new(225, 110), new(165, -80)),
    ];

    SceneObject bolt = null!;
    Label description = null!, eventEndsText = null!;
    GoalBar goal = null!;
    PushButton playButton = null!, collectButton = null!;
    CloseButton closeButton = null!;
    LightningLevelsEventHandler? lightning;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "lightning_levels_upper", "LIGHTNING LEVELS")
            .Close(out closeButton, Close)
            .Own("Storm", new(0, ViewHeight), AddStorm)
            .Text(out description, text: GetCoinRewardDescription());
        goal = new(card);
        card.Column(gap: 4, content: deadline =>
        {
            AddTimer(deadline.Note(out eventEndsText, "event_ends_in", "EVENT ENDS IN"), out var timer);
            timer.Ended += () => (description.Text, eventEndsText.Object.IsOn) = (Over, false);
        });
        // During a level, the button only closes the popup to go back to it.
        if (SceneDictator.IsInGameScene)
            card.Primary(out playButton, "continue_upper", "CONTINUE", Close);
        else
            AddPlay(card, out playButton);
        card.Push(out collectButton, Tone.Primary, "collect_upper", "COLLECT", null, 660, 138, 64);
        // The handler gets whether there is a connection. The button stays hidden until Setup
        // finds a reward that is ready.
        collectButton.AskForNetwork(OnClick_CollectButton);
        collectButton.Object.IsOn = false;
    });

    public void Setup(LightningLevelsEventHandler handler)
    {
        Handler = lightning = handler;
        // A finished event comes before the kind of reward, since its text replaces the
        // explanation. For coins there is nothing to do: Build has already set that text.
        if (handler.RewardReady)
            ShowEventCompletedUI(handler.PointsRequired);
        else if (handler.Econ.RewardType == GameEventRewardType.BonusSlots)
            description.Text = GetBonusSlotsRewardDescription();
        else if (handler.Econ.RewardType == GameEventRewardType.BonusWheel)
            description.Text = GetBonusWheelRewardDescription();
    }

    protected override void OnStart() => Run(Strike());

    static string GetCoinRewardDescription() => Texts.Say("lightning_levels_coin_description",
        "Lightning Levels appear randomly during gameplay. Complete the level before time expires to earn a reward!");

    static string GetBonusSlotsRewardDescription() => Texts.Say("lightning_levels_bonus_slots_description",
        "Lightning Levels appear randomly during gameplay. Complete the levels before time expires " +
        "for a chance to earn up to 900 Coins and Vududo Vireru on the Bonus Spinner!");

    static string GetBonusWheelRewardDescription() => string.Format(
        Texts.Say("lightning_levels_bonus_wheel_description",
            "Lightning Levels appear randomly during gameplay. Complete the levels before time expires " +
            "for a chance to earn up to {0} Coins or {1} Vududo Vireru on the Bonus Wheel!"),
        App.GetGameEcon().MaxBonusGameWheelAwardCoins, App.GetGameEcon().MaxBonusGameWheelAwardGoldenCurrency);

    void ShowEventCompletedUI(int levels)
    {
        description.Text = string.Format(
            Texts.Say("lightning_levels_congrats", "Congratulations! You completed {0} Lightning Levels!"), levels);
        collectButton.Object.IsOn = true;
        // Hides the parent of the label and not just the label, so that the timer goes with it.
        // Without the play and close buttons, collecting is what remains.
        playButton.Object.IsOn = closeButton.Object.IsOn = eventEndsText.Object.Parent!.IsOn = false;
    }

    void AddStorm(SceneObject view)
    {
        view.Add(new Painting(Storm.PaintView, margin: 4, state: "storm"));
        // The forks are added between the view and the clouds, so that the clouds cover their
        // upper ends.
        foreach (var (start, end) in Forks)
            new SceneObject("Fork", view).Add(new LightningEffects { IsRooted = true }).Setup(start, end);
        new SceneObject("Clouds", view).Fill().Add(new Painting(Storm.PaintClouds, margin: 4, state: "storm clouds"));
        // The default scale is zero, which keeps the bolt out of sight until Strike lets it grow.
        bolt = new("Bolt", view) { Size = new(370), Y = -14, Scale = default };
        bolt.Add(new Artwork { Name = Storm.Bolt });
    }

    IEnumerator Strike()
    {
        // Without a handler, the bar isn't filled, and the routine ends after the bolt has struck.
        if (lightning is { Econ.Reward: var coins })
            goal.Show(lightning.GetEventProgressValue(), lightning.GetLightningEventProgress(spaced: true), $"{coins}");
        yield return Wait.Seconds(0.2);
        LightningLevelsUIController.PlayLightningSFX();
        // Growing isn't waited for, so it runs along with the fall from the upper right. The fall
        // takes 0.16 seconds and the sparks mark its end. The pause of 0.55 outlasts the growth of
        // 0.3, so that breathing doesn't start while the bolt still changes its size.
        bolt.Grow(1, 0.3f, Ease.OutBack, from: 0.3f);
        yield return bolt.Move(bolt.Position, 0.16f, Ease.InQuad, from: bolt.Position + new Vector2(50, 130));
        Sparks.Burst(bolt, reach: 2.5f);
        yield return Wait.Seconds(0.55);
        bolt.Breathe();
        if (lightning?.RewardReady != true)
            yield break;

        TZAudioController.Play("EventWon");
        yield return goal.Prize.Punch(0.35f, 0.5f);
        goal.Prize.Breathe(1.1f);
    }

    void OnClick_CollectButton(bool connected)
    {
        // Comes first, so that a second click can't collect again while the coins fly.
        collectButton.IsInteractable = false;
        if (connected)
        {
            // Collect runs before the animation, as its result is what Play shows. The handler
            // can't be null here, because only Setup makes this button visible, after storing it.
            CoinGrid.Play(Object, lightning!.Collect(), from: goal.Prize, then: Close);
            return;
        }

        // Collect isn't called without a connection, so this path pays nothing.
        ShowInternetRequiredPopup();
        Close();
    }

    /// <summary>Shows a message in place of this popup, even above the window after a level.</summary>
    void ShowInternetRequiredPopup() => (Get<VLMWindow>() is TZFlyoutWindow
        ? Meta.ShowUGUIFlyOut<TZMessagePopup>(showNext: true)
        : Meta.ShowUGUIMonolith<TZMessagePopup>(showNext: true))?.SetupInternetRequired();
}
