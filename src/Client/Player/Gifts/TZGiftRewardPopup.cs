using System.Collections;

namespace Glyphora.Client;

/// <summary>Shows a wrapped gift. A tap opens it, and the rewards come out one by one. Then the popup closes.</summary>
public class TZGiftRewardPopup : Popup
{
    protected const float BoxSize = 420;

    const float OpenY = -230;

    readonly List<GiftRewardUIParams> content = [];
    SceneObject box = null!, tapArea = null!;
    Ribbon title = null!;
    Label tapToOpen = null!;

    /// <summary>Raised when the gift was opened and the popup has closed.</summary>
    public event Action? OnPopupClosed;

    protected GiftRewardUI Rewards { get; private set; } = null!;

    /// <summary>The rewards in the gift, after one of the <c>Setup</c> methods was called.</summary>
    protected IEnumerable<GiftReward> Content => content.Select(thing => thing.Reward);

    protected virtual string Title => Texts.Say("gift_for_you_upper", "A GIFT FOR YOU");

    /// <summary>Says how many rewards are left in the opened gift.</summary>
    protected virtual string RestFormat => Texts.Say("rewards_left_num_upper", "REWARDS LEFT ({0})");

    protected static string TapToOpen => Texts.Say("tap_to_open_num_upper", "TAP TO OPEN ({0})");

    public override void Build(Ui ui)
    {
        ui.Reward(reward => reward
            .Title(out title, "", Title)
            .Foot(foot => foot.OnDark(out tapToOpen, size: 56)));

        Rewards = new SceneObject("Rewards", ui.Window) { Y = -100 }.Add<GiftRewardUI>();
        Rewards.Revealing += TellRest;
        box = new SceneObject("Gift", ui.Window) { Y = Reward.HeartY, Size = new(BoxSize) };
        Wrap(box);
        box.Add<Button>().Clicked += OnClick_GiftBox;
        tapToOpen.IsTouchable = true; // players may tap the text, too
        tapToOpen.Object.Add<Button>().Clicked += OnClick_GiftBox;
        Rewards.OpenedBox = box;

        tapArea = new SceneObject("Tap for the next", ui.Window, active: false).CoverScreen();
        tapArea.Add<Button>().Clicked += Rewards.RevealNext;
    }

    /// <summary>Shows a gift that the player has already received.</summary>
    public void Setup(IReadOnlyCollection<GiftReward> rewards) => content.AddRange(GiftReveal.ShowCollected(rewards));

    /// <summary>Shows a gift that the player has already received. A tester's gift is given here.</summary>
    public void Setup(IReadOnlyCollection<GiftReward> rewards, GiftRewardSource rewardSource)
    {
        if (rewardSource == GiftRewardSource.QA_HACK)
            content.AddRange(GiftReveal.Open(rewards, rewardSource));
        else
            Setup(rewards);
    }

    /// <summary>Draws the content of a gift. The player receives it before opening the gift.</summary>
    public void Setup(GiftRewardSource rewardSource) =>
        content.AddRange(GiftReveal.Open(KLVGiftRewardManager.GetRewards(rewardSource), rewardSource));

    /// <summary>Gives the player a gift that the server describes by the names of the things in it.</summary>
    public void Setup(Dictionary<string, object?> rewards, GiftRewardSource rewardSource)
    {
        var read = rewards.Select(
            reward => GiftReward.Read(reward.Key, reward.Value as Dictionary<string, object?>));
        content.AddRange(GiftReveal.Open([.. read], rewardSource));
    }

    public override void Close()
    {
        base.Close();
        OnPopupClosed?.Invoke();
    }

    /// <summary>Adds the picture of the closed gift to its object.</summary>
    protected virtual void Wrap(SceneObject box) => box.Add(new Artwork { Name = "gift" });

    /// <summary>Opens the gift: the lid flies off.</summary>
    protected virtual void Unwrap(SceneObject box)
    {
        box.Get<Artwork>()!.Name = "gift-open";
        var lid = new SceneObject("Lid", Object) { Position = box.Position, Size = box.Size };
        lid.Add(new Artwork { Name = "gift-lid" });
        lid.Shift(new(460, 260), 0.45f, Ease.OutQuad);
        lid.Spin(-50, 0.45f);
        lid.Fade(0, 0.45f, Ease.InQuad).Then(lid.Destroy);
    }

    protected override void OnStart()
    {
        content.RemoveAll(thing => !GiftRewardUI.HasCell(thing));
        if (content.Count == 0)
        {
            Close();
            return;
        }

        tapToOpen.Text = string.Format(TapToOpen, content.Count);
        tapToOpen.Object.IsCalm = box.IsCalm = true;
        tapToOpen.Object.Fade(0.4f, 1.5f, Ease.InOutSine).Yoyo();
        box.Sequence().Wait(1.2f).Append(box.ShakeRotation(seconds: 0.5f, strength: 6)).Loop();
    }

    void OnClick_GiftBox()
    {
        if (tapArea.IsOn)
            return;

        tapArea.IsOn = true;
        Run(Open());
    }

    void TellRest(int left)
    {
        tapToOpen.Text = string.Format(RestFormat, left);
        tapToOpen.Object.IsOn = left > 0;
    }

    IEnumerator Open()
    {
        TZAudioController.Play("OpenGift");
        tapToOpen.Object.StopTweens();
        tapToOpen.Object.GetOrAdd<Group>().Alpha = 1; // it will say how many rewards are left
        tapToOpen.Object.IsOn = false;
        title.Object.Fade(0, 0.2f); // the rewards need the room
        box.StopTweens();
        box.Rotation = 0;
        box.IsCalm = false;
        yield return box.Jump(new(0, OpenY), height: 100, seconds: 0.24f);
        Unwrap(box);
        yield return Rewards.Reveal(content, box.Position - Rewards.Object.Position, collectOneByOne: true);
        Close();
    }
}
