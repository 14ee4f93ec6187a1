/*
 * Builds a row of hollows with a hidden key in each and a number beside them. Setting Count
 * updates the number and switches the keys on from the left, and KeyPos derives its place from the
 * same value.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.KeyToRiches;

/// <summary>Shows the player's keys as three places that fill up, and their number.</summary>
sealed class KeyRack : Component
{
    const float Hollow = 132, Step = 150;

    readonly List<SceneObject> keys = [];
    readonly Label keyBalance;

    public KeyRack(SceneObject place)
    {
        for (var i = 0; i < KeyToRichesEventHandler.KeysToOpen; i++)
        {
            // Three hollows lie at -225, -75 and 75, and the number at 225, so the row is centred
            // on its parent.
            var hollow = new SceneObject("Hollow", place) { X = (i - 1.5f) * Step, Size = new(Hollow) };
            hollow.Add(new Painting(PaintHollow, margin: 6, state: "key's hollow"));
            keys.Add(new SceneObject("Key", hollow, active: false) { Size = new(Hollow * 0.9f) });
            keys[i].Add(new Artwork { Name = KeyToRichesTile.Picture });
        }

        keyBalance = new SceneObject("Keys", place) { X = 1.5f * Step, Size = new Vector2(Step, Hollow) }
            .Add(new Label("", TextStyles.Prize(76)) { Wraps = false });
    }

    public int Count
    {
        get;
        set
        {
            field = value;
            keyBalance.Text = $"{value}";
            foreach (var (i, key) in keys.Index())
            {
                // Has to run before IsOn changes, so that only new keys pop up. From 1 to 3, the
                // second starts after 0.32 seconds and the third after 0.44.
                if (i < value && !key.IsOn)
                    key.Grow(1, 0.4f, Ease.OutBack, from: 0).After(0.2f + 0.12f * i);
                key.IsOn = i < value;
            }
        }
    }

    /// <summary>The place of the key that was spent last.</summary>
    public SceneObject KeyPos => keys[Math.Clamp(Count, 0, keys.Count - 1)].Parent!;

    static void PaintHollow(SKCanvas canvas, Look look, SKRect box)
    {
        using var hollow = Shapes.Circle(box.Centre, box.Width / 2);
        Surfaces.Inset(canvas, look, hollow);
        look.Pictures.Show(canvas, KeyToRichesTile.Picture, box.Centre, box.Width * 0.72f, opacity: 0.16f, shadow: 0);
    }
}
