using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.KeyToRiches.KeyToRichesEventHandler;

namespace Glyphora.Client.Features.KeyToRiches;

/// <summary>One of the nine chests from which the player chooses.</summary>
public sealed class KeyToRichesChest : Component
{
    const float KeyMoveDuration = 0.8f, RewardParticleDelay = 1.2f;
    const float Width = 196, Foot = -78, KeySize = 120;

    readonly SceneObject body, light, reward;
    readonly ChestFigure figure;
    readonly Artwork rewardImage;
    readonly Label rewardText, hackText;
    readonly Particles sparks;

    public KeyToRichesChest(SceneObject place, Chest look)
    {
        new SceneObject("Shadow", place) { Y = Foot, Size = new(Width * 1.1f, 36) }
            .Add(new Painting(PaintShadow, margin: 24, state: "small chest's shadow"));
        light = new SceneObject("Light", place, active: false) { Y = 20, Size = new(290) };
        light.Add(new Painting(PaintLight, state: "small chest's light"));
        body = new SceneObject("Body", place) { Y = Foot };
        figure = ChestFigure.Add(body, look, Width);
        figure.Fill([]);

        reward = new SceneObject("Reward", place, active: false);
        rewardImage = new SceneObject("Picture", reward) { Y = 34, Size = new(104) }.Add(new Artwork());
        rewardText = new SceneObject("Amount", reward) { Y = -50, Size = new(220, 70) }
            .Add(new Label("", TextStyles.Prize(58)) { Wraps = false });
        sparks = new SceneObject("Sparks", place).Add(new Particles
        {
            Speed = (200, 520), Direction = (20, 160), Gravity = new(0, -900), Life = (0.5f, 0.9f), Size = (10, 20),
            Sizes = [0.6f, 1, 0], Tints = [Palette.Glow, Palette.White, Theme.Skin.Price.Deep],
        });
        hackText = new SceneObject("Content", place, active: false).Fill().Add(new Label("", Theme.Skin.OnDark(30)));
        ChestButton = place.Add(new Engine.Button { IsInteractable = false });
    }

    public Engine.Button ChestButton { get; }

    public KeyToRichesEventHandler.Reward? CurrentReward { get; private set; }

    /// <summary>Whether the player has spent a key on this chest.</summary>
    public bool IsOpened { get; private set; }

    /// <summary>Fills the chest and lets the player choose it. It hops now and then to invite them.</summary>
    public void SetupReward(int index, KeyToRichesEventHandler.Reward content, string picture)
    {
        CurrentReward = content;
        rewardImage.Name = picture;
        rewardText.Text = $"{content.Count}";
        ChestButton.IsInteractable = true;
        body.Sequence()
            .Wait(0.4f + index * 0.09f)
            .Append(body.Jump(body.Position, height: 16, seconds: 0.3f))
            .Wait((Econ.Chests - index) * 0.09f + 2.4f)
            .Loop();
    }

    public void ToggleChestContent(bool show)
    {
        hackText.Object.IsOn = show;
        hackText.Text = CurrentReward?.ToString() ?? "empty";
    }

    /// <summary>Shows how a key flies to the chest and opens it.</summary>
    /// <param name="above">The parent of the key while it flies, which is drawn above all chests.</param>
    /// <param name="then">Called when the reward has been shown for a moment.</param>
    public IEnumerator Open(SceneObject keyPos, SceneObject above, Action then)
    {
        IsOpened = true;
        Rest();

        var key = new SceneObject("Key", above) { Size = new(KeySize) };
        key.Add(new Painting(PaintGlowingKey, margin: 50, state: "glowing key"));
        key.Position = key.PositionOn(keyPos);
        TZAudioController.Play("KeyFly");
        yield return key.Fade(1, 0.3f, from: 0);

        // It turns in the lock as it arrives, and has gone when the chest is open.
        key.Spin(-135, 0.3f).After(KeyMoveDuration - 0.3f).AtStart(() => TZAudioController.Play("KeyTurn"));
        key.Fade(0, KeyMoveDuration).After(0.3f).Then(key.Destroy);
        yield return key.Fly(figure.Lock, KeyMoveDuration, Ease.Linear, Ease.InSine);

        TZAudioController.Play("KeyChestOpen");
        light.IsOn = true;
        light.Grow(1, 0.4f, from: 0.2f);
        sparks.Emit(22);
        Spring();
        yield return Wait.Seconds(RewardParticleDelay);
        then();
    }

    /// <summary>Opens a chest that the player hasn't chosen. It trembles first, and its reward looks pale.</summary>
    public void RevealReward(float after)
    {
        Rest();
        Object.Sequence()
            .Append(body.ShakeRotation(after / 2, strength: 1, fades: false))
            .Append(body.ShakeRotation(after / 2, strength: 3, fades: false))
            .Call(() =>
            {
                body.GetOrAdd<Group>().FadesAsOne = true;
                body.Fade(0.38f, 0.3f);
                reward.Fade(0.62f, 0.3f, from: 0);
                Spring();
            });
    }

    void Rest()
    {
        ChestButton.IsInteractable = false;
        body.StopTweens();
        body.Y = Foot;
    }

    void Spring()
    {
        Object.Animate(0, 1, 0.35f, open => figure.Open = open, Ease.OutBack);
        body.Grow(0.86f, 0.35f, Ease.OutBack); // an open lid needs the room
        reward.IsOn = true;
        reward.Grow(1, 0.5f, Ease.OutBack, from: 0);
    }

    static void PaintShadow(SKCanvas canvas, Look look, SKRect box)
    {
        using var shadow = Shapes.Oval(box);
        canvas.Fill(shadow, look.Skin.Felt.Shade.Opacity(0.55f), blur: 16);
    }

    static void PaintGlowingKey(SKCanvas canvas, Look look, SKRect box)
    {
        Backdrop.Halo(canvas, look, box.Centre, box.Width * 0.85f);
        look.Pictures.Show(canvas, KeyToRichesTile.Picture, box.Centre, box.Width, shadow: 0.7f);
    }

    static void PaintLight(SKCanvas canvas, Look look, SKRect box)
    {
        var gold = look.Skin.Price.Light;
        var radius = box.Width / 2;
        using var disc = Shapes.Circle(box.Centre, radius);
        canvas.Fill(disc, Gradient.Around(box.Centre, radius, (0, gold), (1, gold.Opacity(0))));
        Rays.Paint(canvas, box.Centre, radius, count: 12, gold, gold.Opacity(0.5f), time: 0);
    }
}
