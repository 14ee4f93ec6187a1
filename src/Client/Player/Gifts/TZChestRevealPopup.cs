using System.Collections;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>How a prize chest is shown, and what is called when it is collected.</summary>
public sealed record ChestRevealParam
{
    /// <summary>Where the chest comes from, relative to the place where it opens.</summary>
    public Vector2 StartingPos { get; init; }

    public float StartingScale { get; init; }

    public bool ShowBanner { get; init; } = true;

    /// <summary>Whether the player has already received the prizes, so that the chest only shows them.</summary>
    public bool IsPaid { get; init; }

    /// <summary>
    /// Called when the player has received the prizes. What this changes is saved together with them.
    /// </summary>
    public Action? CallbackOnCollect { get; init; }

    /// <summary>Called when the player presses the button.</summary>
    public Action? CallbackOnClaim { get; init; }
}

/// <summary>
/// Shows a prize chest that jumps and bursts open. The player gets the content as soon as the popup appears.
/// </summary>
public sealed class TZChestRevealPopup : Popup
{
    const float HeartY = -180;

    readonly List<TZChestRevealGiftRewardUI> giftRewardsUI = [];
    Ribbon title = null!;
    PushButton claimButton = null!, rewardVideoButton = null!;
    SceneObject rewardContent = null!, chestIconContainer = null!;

    IReadOnlyList<GiftReward> giftRewards = [];
    GiftRewardSource giftRewardSource;
    ChestRevealParam revealParam = new();
    int revealChestSize;
    bool init;

    public event Action? OnPopupClosed;

    public static int ChestSizeCount => PrizeChest.SizeCount;

    public override void Build(Ui ui)
    {
        ui.Reward(heartY: HeartY, content: reward => reward
            .Title(out title, "your_prize_upper", "YOUR PRIZE!")
            .Foot(foot => foot.Answers(answers => answers
                .Primary(out claimButton, "claim_upper", "CLAIM", Claim)
                .Push(out rewardVideoButton, Tone.Info, "watch_upper", "WATCH", Close))));
        claimButton.Object.Scale = rewardVideoButton.Object.Scale = default;
        claimButton.IsInteractable = rewardVideoButton.IsInteractable = rewardVideoButton.Object.IsOn = false;

        chestIconContainer = new("Chest place", ui.Window) { SiblingIndex = 1 }; // before the sky, behind all else
        rewardContent = new("Rewards", ui.Window);
        ui.Window.Add(new Shaped(shape => Arrange(shape, chestIconContainer, rewardContent)));
        new SceneObject("Close", ui.Window) { Anchor = Vector2.One, Position = new(-72), Size = new(96) }
            .Add(new CloseButton { IsSilent = true }).Clicked += Close;
    }

    /// <summary>Sets what the popup shows. This has to be called right after the popup was requested.</summary>
    /// <param name="chestSize">The size, from 0 for the smallest. A number that is too high means the largest.</param>
    public void Init(
        IReadOnlyList<GiftReward> rewards, GiftRewardSource source, int chestSize, bool rewardVideo = false,
        ChestRevealParam? revealParameter = null)
    {
        giftRewards = rewards;
        giftRewardSource = source;
        revealChestSize = chestSize;
        revealParam = revealParameter ?? new();
        rewardVideoButton.Object.IsOn = rewardVideo;
    }

    public override void Close()
    {
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        claimButton.IsInteractable = rewardVideoButton.IsInteractable = false;
        base.Close();
        OnPopupClosed?.Invoke();
    }

    /// <summary>Places a prize chest, and above it the rewards from it.</summary>
    internal static void Arrange(Shape shape, SceneObject chest, SceneObject rewards)
    {
        chest.Y = shape.Pick(-385, -540, -600);
        chest.Scale = new(shape.Pick(0.7f, 1, 1));
        rewards.Y = shape.Pick(-30, 60, 60);
        rewards.Scale = new(shape.Pick(0.8f, 1, 1));
    }

    /// <summary>Lets a button pulse until it is pressed, such as that below a prize chest.</summary>
    internal static Tween Pulse(SceneObject button)
    {
        button.IsCalm = true;
        return button.Sequence()
            .Append(button.Grow(0.9f, 0.5f, Ease.Linear))
            .Append(button.Grow(1.1f, 1, Ease.Linear))
            .Append(button.Grow(1, 0.5f, Ease.Linear))
            .Loop();
    }

    protected override void OnEnable()
    {
        if (init)
            return;

        init = true;
        giftRewardsUI.AddRange(giftRewards.Select(reward => TZChestRevealGiftRewardUI.Add(rewardContent, reward)));
        foreach (var cell in revealParam.IsPaid ? [] : giftRewardsUI)
            cell.Credit(KLVGiftRewardManager.GetRewardSourceTracking(giftRewardSource));
        if (revealParam.CallbackOnCollect is { } collected)
            Log.Try(collected, "Whoever gave a prize chest failed when it was collected");

        title.Object.IsOn = revealParam.ShowBanner;
        Run(Reveal(PrizeChest.Add(chestIconContainer, revealChestSize)));
    }

    IEnumerator Reveal(PrizeChest chest)
    {
        var spectator = new Spectator();
        chest.Fill(giftRewards);
        yield return spectator.Watch(chest.Arrive(revealParam.StartingPos, revealParam.StartingScale));
        yield return spectator.Watch(chest.Shake());
        yield return spectator.Watch(chest.Jump());

        TZAudioController.Play("TournamentOnChestClicked");
        TZChestRevealGiftRewardUI.LetFly(giftRewardsUI, from: chest.Mouth);
        yield return spectator.Watch(chest.BurstOpen());

        yield return Invite();
    }

    IEnumerator Invite()
    {
        rewardVideoButton.Object.Grow(1, 0.3f, Ease.InOutBounce);
        claimButton.IsInteractable = rewardVideoButton.IsInteractable = Get<VLMWindow>() is not { IsClosing: true };
        yield return claimButton.Object.Grow(1, 0.3f, Ease.InOutBounce);

        Pulse((rewardVideoButton.Object.IsOn ? rewardVideoButton : claimButton).Object);
    }

    void Claim()
    {
        var claimed = revealParam.CallbackOnClaim;
        revealParam = new();
        claimed?.Invoke();
        Close();
    }
}
