/*
 * Builds a box, its lid and a prize on the stage of a showcase, and plays the opening once the
 * component is enabled. The constructor places the parts in their final positions; OnEnable hides
 * the lid and the prize, shakes the box, and calls Open at the moment when the prize starts to
 * rise.
 */
using Glyphora.Client.Features.Offers;

namespace Glyphora.Client;

/// <summary>The main picture of a popup: a gift opens by itself, and what was in it rises from the box.</summary>
public sealed class OpeningGift : Component
{
    const float Height = 430, BoxSize = 270, BoxY = -92, PrizeSize = 150, PrizeY = 74;
    const float ShutFor = 0.45f, OpeningSeconds = 0.5f;

    readonly SceneObject box, lid;

    OpeningGift(SceneObject stage, string picture, string amount)
    {
        // Box and lid share one place and size, so that the lid fits the box when Open shows it.
        box = Add("Box", BoxY, "gift");
        lid = Add("Lid", BoxY, "gift-lid");
        Content = new("Prize", stage) { Y = PrizeY, Size = new(PrizeSize * 1.3f, PrizeSize * 1.55f) };
        Content.Add(new Prize { Picture = picture, Text = amount, Glows = true });

        SceneObject Add(string name, float y, string drawn)
        {
            var thing = new SceneObject(name, stage) { Y = y, Size = new(BoxSize) };
            thing.Draw(drawn);
            return thing;
        }
    }

    /// <summary>The thing that was in the gift.</summary>
    public SceneObject Content { get; }

    public static OpeningGift AddTo(Flow flow, string picture, string amount)
    {
        var stage = Showcase.AddTo(flow, Sky.Deep, height: Height).Hero;
        return stage.Add(new OpeningGift(stage, picture, amount));
    }

    protected override void OnEnable()
    {
        // The prize shrinks to nothing here and grows as it leaves the box. The box shakes from
        // 0.1 to 0.45 seconds, the prize rises until 0.95, and then it breathes.
        lid.IsOn = false;
        Content.Scale = default;
        Object.Sequence()
            .Insert(0.1f, box.ShakeRotation(ShutFor - 0.1f, strength: 5))
            .Call(Open, at: ShutFor)
            .Insert(ShutFor, Content.Move(Content.Position, OpeningSeconds, Ease.OutBack, from: box.Position))
            .Insert(ShutFor, Content.Grow(1, OpeningSeconds, Ease.OutBack))
            .Call(() => Content.Breathe());
    }

    void Open()
    {
        // The picture changes to the open box in the same step in which the loose lid appears, so
        // the lid seems to come off. The slow start of the fade keeps it visible: halfway through,
        // it has lost only an eighth of its opacity.
        box.Get<Artwork>()!.Name = "gift-open";
        lid.IsOn = true;
        lid.Jump(new(250, 40), height: 130, OpeningSeconds);
        lid.Spin(-60, OpeningSeconds);
        lid.Fade(0, OpeningSeconds, Ease.InCubic);
        Sparks.Burst(box, reach: 1.6f);
        TZAudioController.Play("OpenGift");
    }
}
