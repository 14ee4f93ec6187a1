/*
 * Builds one sequence in which apples leave the large one at short intervals, curve past the title
 * and land on the balance's icon while its number counts up. Play sets up the shared sparks, the
 * sounds and the count, and calls Send once for each apple to add its flight at its own start
 * time.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>Lets golden apples fly from a large one, around the title, to the balance, which counts them.</summary>
sealed class AppleFlight(SceneObject layer, SceneObject from, SceneObject title, CurrencyStatView total)
{
    /// <summary>
    /// Caps the apples that are drawn, not those that are counted: a win of 25 shows 10 but still
    /// adds 25 to the balance.
    /// </summary>
    const int Most = 10;
    const float Gap = 0.08f, Seconds = 0.55f;
    const float Size = 104, LandingSize = 64;
    const float BesideTitle = -480;

    /// <summary>Seconds until the last apple leaves.</summary>
    public static float LeavingSeconds(int apples) => Math.Min(apples, Most) * Gap;

    /// <param name="apples">How many apples the player has won.</param>
    /// <param name="balance">How many apples the player has now, including the new ones.</param>
    public Sequence Play(int apples, int balance)
    {
        var flying = Math.Min(apples, Most);
        var sparks = new SceneObject("Sparks", total.CurrencyIcon).Add(new Particles
        {
            Speed = (80, 300), Life = (0.25f, 0.5f), Size = (8, 18), Sizes = [1, 0], Tints = [Palette.Glow],
        });

        var show = layer.Sequence().Call(() => TZAudioController.Play("GoldenApplesFly"));
        for (var i = 0; i < flying; i++)
            Send(show, i * Gap, sparks);
        // The sound and the count start when the first apple lands. Ten apples count for 0.8
        // seconds; three would give 0.24, so the minimum of 0.5 keeps the number readable.
        return show
            .Call(() => TZAudioController.Play(GeneralClip.GoldenApplesCollect), Seconds)
            .Insert(Seconds, layer.Count(balance - apples, balance, Math.Max(0.5f, flying * Gap), total.Text.Set));
    }

    void Send(Sequence show, float at, Particles sparks)
    {
        // Stays hidden until its turn, since all apples are created at once when the sequence is
        // built.
        var apple = new SceneObject("Apple", layer, active: false) { Size = new(Size), Rotation = -12 };
        apple.Add(new Particles
        {
            StaysBehind = true, Rate = 70, Life = 0.3f, Speed = (0, 30), Size = (14, 30), Sizes = [1, 0],
            Tints = [Palette.Glow.WithAlpha(110)],
        }).Play();
        apple.Add(new Artwork { Name = "apple" });

        // The path is measured now, not at take-off, so the title and the balance should already
        // be in their places.
        apple.Position = apple.PositionOn(from) + new Vector2(-70, 10);
        var beside = new Vector2(BesideTitle, apple.PositionOn(title).Y);
        var end = apple.PositionOn(total.CurrencyIcon);
        show.Call(() => apple.IsOn = true, at)
            .Insert(at, apple.Follow([beside, end], Seconds, Ease.InQuad))
            .Insert(at, apple.Grow(LandingSize / Size, Seconds, Ease.InQuad))
            .Insert(at, apple.Turn(18, Seconds))
            .Insert(at, from.Punch(by: -0.06f, seconds: Gap))
            .Call(() =>
            {
                // The apple goes, but the sparks belong to the icon and can play on after it.
                apple.Destroy();
                sparks.Emit(6);
            }, at + Seconds)
            .Insert(at + Seconds, total.CurrencyIcon.Punch(by: 0.22f, seconds: Gap * 2));
    }
}
