using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyChest;

/// <summary>Shows what comes out of a full chest. The player has already got it.</summary>
public sealed class TZDailyChestRewardPopup : Popup
{
    const float HeartY = -180, LightSize = 1240;

    /// <summary>The middle of the light behind the chest, measured from the chest's foot.</summary>
    const float LightY = 330;

    Ribbon title = null!;
    GiftRewardUI giftRewardUi = null!;
    PushButton collectButton = null!;
    Engine.Button skipButton = null!;
    SceneObject cardsTip = null!;
    Label rewardsLeft = null!;
    ChestFigure chest = null!;
    IReadOnlyList<GiftRewardUIParams> content = [];
    Action? goOn;

    /// <summary>Raised when the popup covers the screen, and with it the chest of the window below.</summary>
    public event Action? Shown;

    /// <summary>How wide the chest is, and where it stands below the middle of the screen.</summary>
    public static (float Width, float Y) PlaceChest(Shape shape) =>
        (shape.Pick(430, 620, 640), shape.Pick(-375, -556, -600));

    /// <summary>Adds the light behind a full chest.</summary>
    public static SceneObject AddLight(ChestFigure chest)
    {
        var light = new SceneObject("Light", chest.Object) { SiblingIndex = 0, Y = LightY, Size = new(LightSize) };
        light.Add(new Painting(PaintLight, state: "chest light") { Sharpness = 0.25f });
        return light;
    }

    public override void Build(Ui ui)
    {
        ui.Reward(heartY: HeartY, content: reward => reward
            .Title(out title, "chest_opened_exc", "CHEST OPENED!")
            .Foot(foot => foot.Primary(out collectButton, "collect_upper", "COLLECT", Collect)));
        title.Object.Scale = collectButton.Object.Scale = default;

        var rewards = new SceneObject("Rewards", ui.Window);
        cardsTip = new("Tip", rewards) { Size = new(940, 60), Scale = default };
        cardsTip.Caption(
            Theme.Skin.OnDark(42), Texts.Say("klvpets_cards_tip", "Collect cards to win pets that help you!"));
        rewards.Add(new Shaped(shape =>
        {
            rewards.Y = shape.Pick(-90, 0, 60);
            rewards.Scale = new(shape.Pick(0.85f, 1, 1));
            cardsTip.Y = shape.Pick(520, 540, 540);
        }));
        giftRewardUi = rewards.Add(new GiftRewardUI { UseDailyChestLogic = true });
        giftRewardUi.Revealing += TellRest;
        rewardsLeft = new SceneObject("Rewards left", ui.Window)
        {
            Anchor = new(0.5f, 0), Y = Reward.FootY, Size = new(940, 80),
        }.Caption(Theme.Skin.OnDark(56));
        skipButton = SkipButton.Cover(ui.Window, Hurry);
    }

    /// <param name="full">The chest and its content.</param>
    /// <param name="skip">Whether to show everything at once.</param>
    /// <param name="then">Called when everything is collected.</param>
    public void Setup(ChestAdvance full, bool skip, Action then)
    {
        CurrencyController.OpenGift();
        content = GiftReveal.ShowCollected([.. full.Content.Select(thing => thing.Reward)]);
        goOn = then;
        cardsTip.IsOn = !KLVPetsManager.IsAnyPetUnlocked() && content.Any(thing => thing.Reward.Pet != null);
        chest = ChestFigure.Add(Object, full.Chest.ChestId);
        chest.Fill(content.Select(thing => thing.Reward));
        chest.Open = 1;
        chest.Object.SiblingIndex = 1; // above the sky, below everything else
        chest.Object.Add(new Shaped(shape => (chest.Width, chest.Object.Y) = PlaceChest(shape)));
        AddLight(chest);

        rewardsLeft.Text = $"{Texts.Say("rewards_left_upper", "REWARDS LEFT")}({content.Count(GiftRewardUI.HasCell)})";
        SkipButton.Show(skipButton);
        if (skip)
            Hurry();
    }

    protected override void OnStart() => Run(ShowContent());

    IEnumerator ShowContent()
    {
        // While this popup fades in, the chest of the window below is seen through it. Both stand in the same place.
        yield return Wait.Until(() => Object.Get<Group>()!.Alpha == 1);
        Shown?.Invoke();

        var pace = giftRewardUi.IsHurried ? 0 : 1;
        title.Object.Grow(1, 0.4f * pace, Ease.OutBack);
        chest.Object.Punch(by: new Vector2(0.05f, -0.07f), seconds: 0.3f);
        Sound.Play("OpenGift");
        yield return giftRewardUi.Reveal(content, from: new(0, chest.Object.Y + 260), collectOneByOne: false);
        skipButton.Object.IsOn = false;
        cardsTip.Grow(1, 0.3f, Ease.OutBack);
        collectButton.Object.Fade(1, 0.45f, from: 0);
        yield return collectButton.Object.Grow(1, 0.45f, Ease.OutQuad);
        collectButton.Object.Breathe(to: 0.9f, seconds: 1);
    }

    void TellRest(int left)
    {
        rewardsLeft.Text = string.Format(Texts.Say("rewards_left_num_upper", "REWARDS LEFT ({0})"), left);
        rewardsLeft.Object.IsOn = left > 0;
    }

    void Hurry()
    {
        giftRewardUi.RevealAllRewards();
        skipButton.Object.IsOn = false;
    }

    void Collect()
    {
        collectButton.IsInteractable = false;
        Run(FlyAndClose());
    }

    IEnumerator FlyAndClose()
    {
        // Makes room for the rewards that fly to the balances.
        title.Object.Fade(0, 0.2f);
        collectButton.Object.Fade(0, 0.2f);
        cardsTip.Fade(0, 0.2f);
        chest.Empty();
        yield return giftRewardUi.CollectAllReward();

        Close();
        goOn?.Invoke();
    }

    static void PaintLight(SKCanvas canvas, Look look, SKRect box)
    {
        var shine = look.Skin.Price.Light.Towards(SKColors.White, 0.35f);
        var radius = box.Width / 2;
        using var circle = Shapes.Circle(box.Centre, radius);
        canvas.Fill(circle, Gradient.Around(box.Centre, radius,
            (0, shine), (0.5f, shine.Opacity(0.6f)), (1, shine.Opacity(0))));
    }
}
