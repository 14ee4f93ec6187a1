/*
 * Opens a daily chest, shows its rewards and leads on when they are collected. Setup needs the
 * controls from Build and has to run before the window is enabled, because it fetches the content
 * that OnEnable hands to OpenChest. The button then starts FlyAndClose, which waits for the
 * rewards, closes the window and calls the action kept by Setup, by way of the spelling bee if one
 * is due.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Ui;

namespace Glyphora.Client;

/// <summary>A full chest opens. The player has what was in it before the lid moves.</summary>
public sealed class TZDailyChestRewardPopup : Popup
{
    Ribbon title = null!;
    GiftRewardUI giftRewardUi = null!;
    PushButton collectButton = null!;
    ChestFigure chest = null!;
    List<GiftRewardUIParams>? content;
    Action? goOn;

    /// <summary>It stands on the screen, the chest still closed.</summary>
    public event Action? Shown;

    /// <summary>How wide the chest is, and where it stands below the middle of the screen.</summary>
    public static (float Width, float Y) PlaceChest(Shape shape) =>
        (shape.Pick(430, 620, 640), shape.Pick(-375, -556, -600));

    public override void Build(Ui.Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Invisible });
        ui.Reward(reward => reward
            .Title(out title, "chest_opened_exc", "CHEST OPENED!")
            .Foot(foot => foot.Primary(out collectButton, "collect_upper", "COLLECT", Collect)));
        ui.Window.Children[0].Add(new WindowTransitionTween { EnterDirection = Direction.None });

        var rewards = new SceneObject("Rewards", ui.Window);
        rewards.Add(new Shaped(shape => rewards.Y = shape.Pick(-150, 0, 60)));
        giftRewardUi = rewards.Add<GiftRewardUI>();
        // Both start at scale 0. OpenChest grows the title with the lid, and the button only after
        // the rewards are revealed.
        title.Object.Scale = collectButton.Object.Scale = default;
    }

    /// <param name="skip">Everything comes at once.</param>
    /// <param name="then">Leads on when everything is collected.</param>
    public void Setup(DailyChestRewardEcon full, bool skip, Action then)
    {
        content = TZDailyChestRewardManager.Instance.Open(TZDailyChestRewardManager.GetSource(full));
        giftRewardUi.IsHurried = skip;
        chest = ChestFigure.Add(Object, full.ChestId);
        chest.Object.SiblingIndex = giftRewardUi.Object.SiblingIndex;
        chest.Object.Add(new Shaped(shape => (chest.Width, chest.Object.Y) = PlaceChest(shape)));
        goOn = then;
    }

    protected override void OnEnable()
    {
        // Without Setup there is no content, so nothing is announced or played.
        if (content == null)
            return;

        Shown?.Invoke();
        Run(OpenChest(content));
    }

    IEnumerator OpenChest(List<GiftRewardUIParams> rewards)
    {
        // At a pace of 0 the first wait, the title and the lid take no time. The punch and the
        // button keep theirs.
        var pace = giftRewardUi.IsHurried ? 0 : 1;
        yield return Wait.Seconds(0.15 * pace);
        TZAudioController.Play("ProgressEndOpenReward");
        title.Object.Grow(1, 0.4f * pace, Ease.OutBack);
        chest.Object.Punch(by: new Vector2(0.05f, -0.07f), seconds: 0.3f);
        // This waits for the lid alone, while the title and the punch run beside it, so the
        // rewards come only once it is open.
        yield return chest.Object.Animate(0, 1, seconds: 0.35f * pace, lid => chest.Open = lid, Ease.OutBack);

        TZAudioController.Play("OpenGift");
        yield return giftRewardUi.Reveal(rewards, from: new(0, chest.Object.Y + 260), collectOneByOne: false);
        yield return collectButton.Object.Grow(1, 0.45f, Ease.OutBack);
    }

    void Collect()
    {
        // A second click would run the collection, and so the way on, twice.
        collectButton.IsInteractable = false;
        Run(FlyAndClose());
    }

    IEnumerator FlyAndClose()
    {
        yield return giftRewardUi.CollectAllReward();
        Close();
        // The bee takes over the way on and gets it as its leaving action, so it isn't also called
        // here.
        if (GameNeighbours.Current.SpellingBee is { IsDue: true } bee)
            bee.Start(leaving: _ => goOn?.Invoke());
        else
            goOn?.Invoke();
    }
}
