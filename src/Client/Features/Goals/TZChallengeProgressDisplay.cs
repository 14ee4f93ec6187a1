/*
 * Builds every element of a row once and later only switches elements on or off. The constructor
 * lays out both possible middles, the bar and the "reached" text, in the same place, and stacks
 * the buttons, the prize and the stamp at the row's end. Init must run before the row makes sense,
 * since it picks which of them show. The owner attaches handlers to the two public buttons, plays
 * Stamp after a collection, then calls Init again and RollIn for the next target.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Goals;

/// <summary>
/// A row in the list of goals, with a picture, a name and a progress bar. At its end are the coins, a button that
/// collects them, or a button that helps to reach the goal.
/// </summary>
sealed class TZChallengeProgressDisplay
{
    public const float Height = 156;

    /// <summary>
    /// Insets that keep the name and the bar clear of the picture, which ends at 54 + 108 / 2 =
    /// 108, and of the 196 wide place at the row's end.
    /// </summary>
    const float Left = 128, Right = 220;

    static readonly Vector2 ButtonSize = new(196, 96);

    readonly SceneObject row, fillBar, reached, prize, stamp;
    readonly ProgressBar progressBar;
    readonly Label progressText, prizeText;

    public TZChallengeProgressDisplay(SceneObject row, ChallengeType type)
    {
        this.row = row;
        var info = TZChallengeDefinition.GetInfoForType(type);
        var skin = Theme.Skin;
        // The rule runs along the row's top edge and so parts it from the row above. ExtraWords
        // goes without one.
        if (type != ChallengeType.ExtraWords)
            row.Add(new Painting(PaintRule, margin: 4, state: "ruled line"));
        new SceneObject("Picture", row) { Anchor = new(0, 0.5f), X = 54, Size = new(108) }
            .Add(new Artwork { Name = info.Image });
        new SceneObject("Name", row).Fill(Left, 18, Right - 10, 82)
            .Add(new Label(info.DisplayName, skin.Heading with { Size = 38, Anchor = Side.Left }) { Wraps = false });

        fillBar = new SceneObject("Bar", row).Fill(Left, 80, Right, 26);
        progressBar = fillBar.Add(new ProgressBar());
        progressText = new SceneObject("Count", fillBar).Fill().Add(new Label("", skin.Heading with { Size = 32 }));
        reached = new SceneObject("Reached", row).Fill(Left, 80, Right, 26);
        reached.Add(new Label(Texts.Say("goals_reached", "Goal reached!"),
            skin.Note with { Color = skin.Primary.Deep, Anchor = Side.Left }));

        CollectButton = End($"Collect{type}").Add(new PushButton { Picture = "coin" });
        ChallengeButton = End($"Do{type}").Add(new PushButton { Tone = Tone.Quiet, TextSize = 42 });
        new Flow(prize = End("Prize"), isColumn: false, gap: 8).Art(out _, "coin", 60).Heading(out prizeText);
        stamp = End("Stamp");
        stamp.Size = new(132);
        stamp.Rotation = 12;
        stamp.Add(new Painting(PaintStamp, margin: 8, state: "goal's stamp"));

        // Anchored at the right edge and moved in by half the width, so that whatever is put here
        // ends flush with the row.
        SceneObject End(string name) =>
            new(name, row) { Anchor = new(1, 0.5f), X = -ButtonSize.X / 2, Size = ButtonSize };
    }

    public PushButton CollectButton { get; }

    public PushButton ChallengeButton { get; }

    /// <param name="task">The goal; null if it is closed, which hides the row.</param>
    /// <param name="action">The text of the button that helps to reach the goal; null for no button.</param>
    public void Init(ChallengeTask? task, int reward, string? action)
    {
        row.IsOn = task != null;
        if (task == null)
            return;

        // A complete goal shows the collect button and the "reached" text. An open one shows the
        // bar, with the help button if there is an action or else the plain prize. So only one
        // thing stands at the row's end, and a stamp left from the last collection goes.
        CollectButton.Object.IsOn = reached.IsOn = task.IsComplete;
        fillBar.IsOn = !task.IsComplete;
        stamp.IsOn = false;
        ChallengeButton.Object.IsOn = !task.IsComplete && action != null;
        prize.IsOn = !task.IsComplete && action == null;
        CollectButton.Text = prizeText.Text = $"{reward}";
        ChallengeButton.Text = action ?? "";
        progressText.Text = task.ProgressText;
        progressBar.Fill = task.Percent;
    }

    public IEnumerator Stamp()
    {
        (CollectButton.Object.IsOn, stamp.IsOn) = (false, true);
        // The fade isn't waited for, so it runs while the stamp shrinks from 2.6 times its size.
        // The sound and the row's jolt come only once it has landed. The stamp then stays until
        // Init hides it.
        stamp.Fade(1, 0.12f, from: 0);
        yield return stamp.Grow(1, 0.18f, Ease.InQuad, from: 2.6f);

        TZAudioController.Play("GoalStamp");
        yield return row.Punch(-0.03f, 0.4f);
    }

    /// <summary>Lets the new target roll in like a digit on a counter.</summary>
    public void RollIn()
    {
        // Only the height grows, from 0 to full. The count is a child of the bar and grows with
        // it, while it also slides 40 units to the place where it stands now.
        fillBar.Grow(Vector2.One, 0.4f, Ease.OutBack, from: new(1, 0));
        progressText.Object.MoveY(progressText.Object.Y, 0.4f, Ease.OutBack, from: progressText.Object.Y + 40);
    }

    static void PaintRule(SKCanvas canvas, Look look, SKRect box)
    {
        using var rule = Shapes.Rectangle(box with { Bottom = box.Top + 2.5f });
        canvas.Fill(rule, look.Skin.Info.Light.Opacity(0.35f));
    }

    static void PaintStamp(SKCanvas canvas, Look look, SKRect box)
    {
        var ink = look.Skin.Primary.Deep;
        var radius = box.Width / 2;
        // A stroke lies half on each side of its path, so the outer ring of width 9 ends half a
        // unit inside the box, and 7 units stay free between the two rings.
        using var outer = Shapes.Circle(box.Centre, radius - 5);
        using var inner = Shapes.Circle(box.Centre, radius - 18);
        using var tick = Shapes.Drawn("M-25 2 L-8 20 L26 -20", box.Centre);
        canvas.Stroke(outer, ink, 9);
        canvas.Stroke(inner, ink, 3);
        canvas.Stroke(tick, ink, 16);
    }
}
