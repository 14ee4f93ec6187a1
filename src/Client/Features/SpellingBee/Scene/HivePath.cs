/*
 * Shows the quiz's progress as a bee on a branch, with a counter and a hive whose light starts
 * dark. Reset must come first, since it puts the bee at the start and fills the counter. Advance
 * follows each right answer, and a run ends with GiveUp or GoHome, whose animations the caller
 * waits for.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>A branch on which the bee comes closer to its hive with each right answer.</summary>
sealed class HivePath
{
    /// <summary>
    /// The branch runs from -430 to 270 and so ends short of the hive at 385; GoHome covers the
    /// rest.
    /// </summary>
    const float Length = 700, Middle = -80, Start = Middle - Length / 2, BeeY = 62;

    static readonly Vector2 FlyOut = new(-760, -620);

    readonly CorrectSpellingBee progressBee;
    readonly SceneObject beeHiveLight;
    readonly Label questionCounterTxt;
    readonly int total;

    public HivePath(SceneObject place, int questions)
    {
        total = questions;
        new SceneObject("Branch", place) { X = Middle, Size = new(Length, 34) }.Add(new Painting(
            (canvas, look, box) => Apiary.Branch(canvas, look, box, total), margin: 84, state: ("branch", total)));
        beeHiveLight = new("Light", place) { Position = new(385, 30), Size = new(420) };
        beeHiveLight.Add(new Painting(Apiary.Light, state: "hive's light") { Sharpness = 0.25f });
        Hive = new("Hive", place) { Position = beeHiveLight.Position, Size = new(200) };
        Hive.Add(new Painting(Apiary.Hive, margin: 6, state: "hive"));
        questionCounterTxt = new SceneObject("Count", place) { Position = new(Hive.X, -106), Size = new(200, 60) }
            .Add(new Label("", TextStyles.Prize(54)));
        progressBee = CorrectSpellingBee.Add(place, 170);
    }

    public SceneObject Hive { get; }

    SceneObject Bee => progressBee.Object;

    public void Reset()
    {
        Bee.StopTweens();
        Bee.Position = new(Start, BeeY);
        questionCounterTxt.Text = $"0/{total}";
        beeHiveLight.GetOrAdd<Group>().Alpha = 0;
        progressBee.PlayHappyBee();
    }

    /// <summary>
    /// Length is a float, so the division keeps its fraction: 2 of 5 answers give -430 + 700 * 2 /
    /// 5 = -150.
    /// </summary>
    public void Advance(int done) => Bee.Sequence()
        .Append(Bee.MoveX(Start + Length * done / total, 0.8f, Ease.InOutSine))
        .Call(() => questionCounterTxt.Text = $"{done}/{total}", at: 0.4f);

    public IEnumerator GiveUp()
    {
        progressBee.PlaySadBee();
        yield return Wait.Seconds(0.5);
        // Both moves run at once, one even and one speeding up, which bends the flight. They last
        // equally long, so waiting for the second covers both.
        Bee.MoveX(FlyOut.X, 0.5f, Ease.Linear);
        yield return Bee.MoveY(FlyOut.Y, 0.5f, Ease.InCirc);
    }

    /// <summary>
    /// The first step comes at 0.7 s. Together with the 0.1 s that Win waits, this leaves Advance's
    /// move of 0.8 s time to end.
    /// </summary>
    public Sequence GoHome() => Bee.Sequence()
        .Insert(0.7f, beeHiveLight.Fade(1, 0.2f))
        .Call(() => Sound.Play("SpellBeeBeeGoestoHive"), at: 0.7f)
        .Call(() => Sparks.Burst(Hive), at: 0.7f)
        .Insert(0.8f, Bee.Turn(-19, 0.2f))
        .Append(Bee.Turn(4, 0.17f))
        .Append(Bee.Turn(0, 0.2f))
        .Append(Bee.Grow(0, 0.3f, Ease.InBack))
        .Join(Bee.Move(Hive.Position - new Vector2(0, 60), 0.3f, Ease.InBack))
        .Wait(0.3f);
}
