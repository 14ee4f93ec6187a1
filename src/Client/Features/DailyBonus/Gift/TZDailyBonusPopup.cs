/*
 * Shows a row of boxes for the older daily gift and carries a tap on one through to the gift
 * itself. Build creates the parts; after that OnEnable, a bus message and a check each second call
 * UpdateDailyBonusUI, which displays the state kept in TZDailyBonusManager without working it out
 * anew. A tap marks the box in the manager and runs Pick, which opens TZGiftRewardPopup and closes
 * this popup. When the gift closes, the manager renews its state and the popup is shown again. The
 * V3 popup uses the same flow with one box.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.DailyBonus.DailyBonusUIState;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>
/// Lets the player pick one of three boxes. The popup closes to show the gift from that box, and opens again
/// afterwards.
/// </summary>
public class TZDailyBonusPopup : Popup
{
    const float BoxPitch = 236, OpenedAlpha = 0.5f;

    readonly List<SceneObject> boxes = [];
    SceneObject timerGroup = null!;
    PushButton pickAnotherButton = null!;

    protected static TZDailyBonusManager Bonus => TZDailyBonusManager.Instance!;

    protected Label PickARewardText { get; private set; } = null!;

    protected PushButton ButtonContinue { get; private set; } = null!;

    protected virtual (int Count, float Size) Boxes => (3, 230);

    public override void Build(Ui ui) => ui.Offer(card =>
    {
        card.Title(out _, "daily_reward_upper", "DAILY REWARD", Tone.Alert)
            .Own("Picnic", new(780, 420), LayPicnic)
            .Heading(out var text)
            .Countdown(out var timer)
            .Push(out pickAnotherButton, Tone.Info, "pick_another_upper", "PICK ANOTHER", click: null,
                width: 660, height: 138, textSize: 52, picture: "television")
            .Primary(out var goOn, "continue_upper", "CONTINUE", OnClick_ContinueButton);
        PickARewardText = text;
        ButtonContinue = goOn;
        timerGroup = timer.Object;
        timer.Left = () => Bonus.TimeUntilNextBonus;
        timer.Wording = Countdown.FormatTimeRemaining;
        pickAnotherButton.AskForNetwork(_ => Bonus.ShowVideo());
        VideoButton.On(pickAnotherButton);
    });

    /// <summary>
    /// Needs the boxes and buttons that Build has stored in the fields.
    /// </summary>
    protected override void OnEnable() => UpdateDailyBonusUI();

    protected override void OnStart()
    {
        Bus.Hear(TZDailyBonusManager.UpdateDailyBonusUI, UpdateDailyBonusUI);
        foreach (var box in boxes)
            box.Grow(1, 0.5f, Ease.OutBack, from: 0).After(0.5f);
        Run(CheckState());
    }

    protected virtual void UpdateDailyBonusUI()
    {
        var state = Bonus.BonusUIState;
        // RevealedReward isn't saved, so after a restart the gift can be taken while no box is
        // known. One is then drawn to stand open. A box that was really picked is kept, because
        // ??= writes only over null.
        if (Bonus.IsTaken)
            Bonus.RevealedReward ??= Stage.Dice.Next(boxes.Count);

        ButtonContinue.Object.IsOn = timerGroup.IsOn = Bonus.IsTaken;
        // The state may have been chosen while a video was ready, so that is asked again here.
        pickAnotherButton.Object.IsOn = state == PICK_ANOTHER && TZDailyBonusManager.IsReadyToShowRewardedVideo;
        PickARewardText.Text = state switch
        {
            FTUX_SHOW => Texts.Say(
                "daily_reward_unlocked_excl_upper", "DAILY REWARD UNLOCKED!\n\nTAP A BOX TO CLAIM\nYOUR PRIZE!"),
            FTUX_REWARD =>
                Texts.Say("return_to_claim_next_reward_upper", "RETURN TOMORROW TO\nCLAIM YOUR NEXT REWARD!"),
            DEFAULT or EXTRA_REWARD => $"<size=80>{Texts.Say("pick_a_reward_upper", "PICK A REWARD!")}</size>",
            _ => Texts.Say("next_daily_reward_upper", "NEXT DAILY REWARD"),
        };
        // Comes after RevealedReward is settled above, since that decides which box is drawn open.
        UpdateReward();
    }

    protected virtual void OnClick_ContinueButton()
    {
        Bonus.ShowPostPopups();
        Close();
    }

    protected virtual void OnRewardButtonClick(int index)
    {
        // RevealedReward is set before the animation starts and makes CanPick false, so a second
        // tap during Pick ends here.
        if (!Bonus.CanPick)
            return;

        Bonus.RevealedReward = index;
        Run(Pick(boxes[index], Bonus.Source));
    }

    void LayPicnic(SceneObject picnic)
    {
        new SceneObject("Cloth", picnic) { Y = -92, Size = new(770, 230) }.Add(new Painting(
            (canvas, look, box) => PicnicCloth.Paint(canvas, look, box, look.Skin.Info), margin: 40, state: "picnic"));
        var (count, size) = Boxes;
        foreach (var index in Enumerable.Range(0, count))
        {
            // Counts places from the middle: three boxes give -1, 0 and 1, so x is -236, 0 and
            // 236, and the middle one gets y -128 instead of -72. A single box gets 0 and stands
            // in the centre.
            var side = index - (count - 1) / 2f;
            var box = new SceneObject($"Box{index + 1}", picnic)
            {
                Pivot = new(0.5f, 0.1f), Position = new(side * BoxPitch, side == 0 ? -128 : -72), Size = new(size),
            };
            // UpdateReward reaches this object as Children[0], so it must be the box's first child
            // when that runs.
            new SceneObject("Paper", box) { IsCalm = true }.Fill().Add(new Artwork());
            box.Add(new Engine.Button()).Clicked += () => OnRewardButtonClick(index);
            boxes.Add(box);
        }
    }

    /// <summary>Opens the picked box. As long as the player can pick, all boxes shake now and then.</summary>
    void UpdateReward()
    {
        foreach (var (index, box) in boxes.Index())
        {
            var paper = box.Children[0];
            var isOpened = index == Bonus.RevealedReward;
            box.Get<Engine.Button>()!.IsInteractable = Bonus.CanPick;
            paper.Get<Artwork>()!.Name = isOpened ? "gift-open" : "gift";
            paper.GetOrAdd<Group>().Alpha = isOpened ? OpenedAlpha : 1;
            // This runs at every refresh, so the former shake is stopped first; otherwise looped
            // shakes would pile up on the same paper.
            paper.StopTweens(finish: true);
            if (Bonus.CanPick)
                paper.ShakeRotation(seconds: 5.5f, strength: 5, vibrato: 5, randomness: 40).After(1).Loop();
        }
    }

    /// <summary>Looks every second whether the next gift is due, which may happen while the popup is open.</summary>
    IEnumerator CheckState()
    {
        while (true)
        {
            // IsTaken comes from the stored state and IsReadyToCollect from the clock, so both are
            // true only when the state is out of date. UpdateUIState then chooses FTUX_SHOW or
            // DEFAULT, which don't count as taken, so the refresh isn't repeated every second.
            if (Bonus.IsTaken && Bonus.IsReadyToCollect)
            {
                Bonus.UpdateUIState();
                UpdateDailyBonusUI();
            }

            yield return Wait.Seconds(1);
        }
    }

    IEnumerator Pick(SceneObject box, GiftRewardSource source)
    {
        Sound.Play("SelectGift");
        var glow = new SceneObject("Glow", box) { Size = box.Size * 2, SiblingIndex = 0 };
        glow.Add(new Painting(CalendarArt.Light, state: "box's light"));
        yield return box.Jump(box.Position + new Vector2(0, 50), height: 50, seconds: 0.3f);
        yield return box.Grow(0, 0.5f);

        // Kept for the callback below, which runs after this popup has closed and must know
        // whether its surroundings still exist.
        var area = Object.Parent!;
        var gift = App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZGiftRewardPopup>(showNext: true)!;
        gift.Setup(source);
        gift.Get<VLMWindow>()!.ActionOnClose = () =>
        {
            // Done even if the area is gone, since the manager outlives the popup. If the new
            // state counts as taken, RevealedReward stays, and the popup that opens next shows the
            // same box open.
            Bonus.UpdateUIState();
            if (!area.IsDestroyed)
                Bonus.ShowDailyBonusPopup();
        };
        Close();
    }
}

/// <summary>Gives the first gift in games whose later gifts wait in the store. It has only one box.</summary>
public sealed class TZDailyBonusPopupV3 : TZDailyBonusPopup
{
    protected override (int Count, float Size) Boxes => (1, 340);

    protected override void UpdateDailyBonusUI()
    {
        base.UpdateDailyBonusUI();
        // The base method hides this button until the gift is taken, but here it also does the
        // picking, so it is switched on afterwards.
        ButtonContinue.Object.IsOn = true;
        (PickARewardText.Text, ButtonContinue.Text) = Bonus.CanPick
            ? (Texts.Say("daily_reward_unlocked_upper", "DAILY REWARD UNLOCKED"), Texts.Say("free_upper", "FREE"))
            : (Texts.Say("daily_reward_in_store", "Your next reward will wait for you in the store!"),
                Texts.Say("continue_upper", "CONTINUE"));
    }

    protected override void OnClick_ContinueButton()
    {
        // Before the gift is taken, the button reads FREE and acts as a tap on the only box, index
        // 0.
        if (!Bonus.IsTaken)
            OnRewardButtonClick(0);
        else
            base.OnClick_ContinueButton();
    }

    protected override void OnRewardButtonClick(int index)
    {
        TZDailyBonusManager.FTUX_Completed = true;
        base.OnRewardButtonClick(index);
    }
}
