using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames.TwistyArrow;

/// <summary>The target with its five regions. Their words go round with them, but stay upright to be read.</summary>
public sealed class TwistyWheel
{
    public const float RegionDegrees = 72;

    const float SpeedMultiplierIncre = 0.25f, Radius = TwistyArrowLogic.WheelRadius, WordRadius = 214;

    readonly SceneObject place, spin;
    readonly Sectors sectors;
    readonly Label[] wordTexts;
    float baseRotationSpeed;

    public TwistyWheel(SceneObject range)
    {
        place = new SceneObject("Wheel", range) { Size = new(2 * Radius) };
        sectors = new SceneObject("Sectors", place).Fill().Add<Sectors>();
        new SceneObject("Straw", place).Fill().Add(new Painting(Archery.PaintTarget, margin: 8, state: "target"));
        spin = new SceneObject("Spin", place).Fill();
        spin.Add<Bindings>();
        StuckArrowsContainer = new SceneObject("Stuck", spin);
        wordTexts = [.. Enumerable.Range(0, TwistyGameManager.ExpectedWordCount).Select(_ =>
            new SceneObject("Word", place) { Size = new(232, 70) }.Add(
                new Label("", Theme.Skin.Heading with { Size = 52, Color = Archery.Ink })
                {
                    Wraps = false, SmallestFit = 0.65f, Drifts = true,
                }))];
    }

    public SceneObject StuckArrowsContainer { get; }

    public float SpeedMultiplier { get; private set; } = 1;

    public bool IsSpinning { get; set; }

    /// <summary>The wheel's angle, in degrees counterclockwise.</summary>
    public float Angle
    {
        get => spin.Rotation;
        set
        {
            sectors.Object.Rotation = spin.Rotation = value % 360;
            for (var region = 0; region < wordTexts.Length; region++)
            {
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(value - region * RegionDegrees));
                wordTexts[region].Object.Position = new Vector2(sin, -cos) * WordRadius;
            }
        }
    }

    /// <summary>How fast the wheel turns, in degrees a second. It turns clockwise, so this is negative.</summary>
    public float Rate => IsSpinning ? -360 * baseRotationSpeed * SpeedMultiplier : 0;

    /// <summary>The region at the lowest point of the wheel, where the arrows hit.</summary>
    public static int RegionAt(float angle) =>
        (int)((angle % 360 + 360 + RegionDegrees / 2) % 360 / RegionDegrees);

    public void Setup(IReadOnlyList<string> words, float secondsPerRotation)
    {
        if (words.Count != wordTexts.Length)
            Log.Error("Words length doesn't match WordTexts length.");
        foreach (var (text, word) in wordTexts.Zip(words))
        {
            text.Text = word;
            text.Object.Grow(1, 0.25f, Ease.OutBack, from: 0);
        }

        baseRotationSpeed = 1 / Math.Abs(secondsPerRotation);
        SpeedMultiplier = 1;
        Angle = place.Stage.Dice.NextSingle() * 360;
        sectors.Shuffle();
    }

    /// <returns>How many degrees the wheel has turned.</returns>
    public float Turn(float seconds)
    {
        Angle += Rate * seconds;
        return Rate * seconds;
    }

    public void IncreSpeed() => SpeedMultiplier += SpeedMultiplierIncre;

    public void TakeHit()
    {
        MinigameAudioController.PlayGameSpecificSound("Wheel", volume: 0.9f);
        place.PunchPosition(new Vector2(0, 10), seconds: 0.2f);
    }

    /// <summary>Colours a region that was hit: gold for a good word, red for the bad one.</summary>
    public void Paint(int region, bool isTarget)
    {
        sectors.TurnTo(region, isTarget ? Theme.Skin.Price.Deep : Theme.Skin.Alert.Light);
        if (isTarget)
            Sparks.Burst(wordTexts[region].Object, reach: 1.4f);
    }
}
