/*
 * Animates one hole of the patch through a level. Setup resets everything and lets the melon rise,
 * SetDisplayState shows what a whack led to, and Dive hides the melon again. Since the same item
 * serves level after level, Setup has to undo whatever the states before it changed. The item
 * doesn't judge a whack itself; it passes the click on and waits to be told its state.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames.Whack;

public enum MelonState { Absent, Waiting, Hit, HitVictory, HitVictorySelected, HitLoss, HitLossCorrect, HitLossOther }

/// <summary>A hole, and the melon that comes out of it with its sign.</summary>
public sealed class WhackItem : Component
{
    /// <summary>
    /// Heights of the body's lower edge above the bottom of the burrow. The body is 222 high, so at
    /// -250 its top is at -28, wholly below the masked area.
    /// </summary>
    const float Standing = 14, Hiding = -250, SignHeight = -66;

    readonly SceneObject body, sign;
    readonly Melon melon;
    readonly Label word;
    readonly Mark mark;
    Tween? rising;

    WhackItem(SceneObject place)
    {
        var ground = new Vector2(310, 130);
        // Later objects cover earlier ones, so the order is earth, melon, lip, sign. The lip has
        // the place and size of the earth, to match its near half.
        new SceneObject("Earth", place) { Y = -84, Size = ground }.Add(new Painting(MelonPatch.PaintHole, 20, "hole"));
        var burrow = new SceneObject("Burrow", place) { Pivot = new(0.5f, 0), Y = -112, Size = new(360, 340) };
        burrow.Add<Mask>();
        body = new SceneObject("Body", burrow) { Anchor = new(0.5f, 0), Pivot = new(0.5f, 0), Size = new(236, 222) };
        melon = body.Add(new Melon { Margin = 60 });
        new SceneObject("Lip", place) { Y = -84, Size = ground }.Add(new Painting(MelonPatch.PaintLip, 20, "lip"));

        sign = new SceneObject("Sign", place) { Y = SignHeight, Size = new(288, 88) };
        sign.Add(new Painting(MelonPatch.PaintSign, margin: 26, state: "melon's sign"));
        word = new SceneObject("Word", sign).Fill(left: 22, right: 22)
            .Add(new Label("", Theme.Skin.Heading with { Size = 52 }) { Wraps = false, SmallestFit = 0.65f });
        mark = Mark.Add(sign, size: 112);
    }

    /// <summary>Null for an empty hole.</summary>
    public WhackWord? WordDefinition { get; private set; }

    /// <summary>
    /// Also true before the first Setup, when there is no tween yet. The countdown waits until this
    /// holds for all the holes.
    /// </summary>
    public bool IsUp => rising is not { IsOver: false };

    public bool IsOdd => WordDefinition is { Incorrect: true };

    public static WhackItem Add(SceneObject patch, Action<WhackItem> clicked)
    {
        var place = new SceneObject("Hole", patch) { Size = new(310, 276) };
        var item = place.Add(new WhackItem(place));
        place.Add<Engine.Button>().Pressed += () => clicked(item); // a hurried player releases it somewhere else
        return item;
    }

    public void Setup(WhackWord? definition, float delay)
    {
        WordDefinition = definition;
        word.Text = definition?.Word ?? "";
        Object.Name = definition == null ? "Hole" : "Melon";
        // A dive or a bounce that is still running would move the parts away from the values set
        // below.
        body.StopTweens();
        sign.StopTweens();
        mark.Hide();
        body.Y = Hiding;
        body.Scale = Vector2.One;
        sign.Scale = default;
        body.Rotation = 0;
        SetDisplayState(definition == null ? MelonState.Absent : MelonState.Waiting);
        rising = body.MoveY(Standing, 0.22f, Ease.OutBack).After(delay);
        sign.Grow(1, 0.18f, Ease.OutBack).After(delay);
    }

    /// <summary>
    /// Needs a new Setup afterwards, because only the position and the sign's scale change, not the
    /// state.
    /// </summary>
    public void Dive(float seconds)
    {
        body.MoveY(Hiding, seconds, Ease.InQuad);
        sign.Grow(0, seconds, Ease.InQuad);
    }

    public void SetDisplayState(MelonState state)
    {
        melon.Shows = state;
        body.IsOn = state != MelonState.Absent;
        sign.IsOn = state is not (MelonState.Absent or MelonState.HitVictory or MelonState.HitLossOther);
        // In these two states the mark takes the place of the word on the sign. It then stays
        // until the next Setup hides it.
        word.Object.IsOn = state is not (MelonState.HitVictorySelected or MelonState.HitLoss);
        if (!word.Object.IsOn)
            mark.Show(right: state == MelonState.HitVictorySelected);

        switch (state)
        {
            case MelonState.Hit:
                // The short delay lets the mallet come down first. The melon stays squashed until
                // one of the states for a whacked melon springs it back to full size.
                body.Grow(new Vector2(1.2f, 0.72f), 0.05f).After(0.04f);
                break;
            case MelonState.HitVictory:
                body.MoveY(Standing + 40, 0.18f, Ease.OutQuad).Yoyo(times: 6);
                break;
            case MelonState.HitVictorySelected or MelonState.HitLoss:
                body.Grow(1, 0.6f, Ease.OutElastic);
                break;
            case MelonState.HitLossCorrect:
                sign.Punch(by: 0.18f, seconds: 0.5f);
                break;
            case MelonState.HitLossOther:
                // Sinks from 14 to -26, so the melon is still partly in sight when Dive takes it
                // down.
                body.MoveY(Standing - 40, 0.5f, Ease.InOutSine);
                break;
        }
    }
}
