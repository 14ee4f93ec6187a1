/*
 * Draws one menu row from a configuration that is fixed at construction. The constructor derives
 * the texts, whether the row reacts to taps, and the click action. Paint draws the plate, the
 * picture, the mark at the right end and the name. PaintEnd chooses that mark and returns its left
 * limit, which bounds the name.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A row of the feature menu: a picture, a name, and a padlock, a badge or an arrow.</summary>
public sealed class FeatureMenuItem : PressedButton, IText
{
    public const float Height = 120;

    const int MostBadges = 2;

    readonly FeatureMenuItemConfig config;
    readonly Painting face;

    public FeatureMenuItem(FeatureMenuItemConfig config)
    {
        // Too many icons are only logged: the row is still built, and PaintEnd draws the first
        // two.
        if (config.CustomActionableIcons.Count > MostBadges)
            Log.Error("Actionable icons setup needed in the Feature Menu Item.");

        this.config = config;
        Text = Ordinal.InCapitals(config.FeatureNameText);
        // A locked item with level 12 gives "LVL 12" in the default text; the default level of -1
        // gives "".
        LevelText = config is { Enabled: false, FeatureUnlockLevel: >= 0 }
            ? string.Format(Texts.Say("lvl_#_upper", "LVL {0}"), config.FeatureUnlockLevel)
            : "";
        face = new Painting(Paint, margin: 24);
        IsInteractable = config.Enabled;
        Clicked += config.OnClickAction;
    }

    public string Text { get; }

    /// <summary>The text that says when the feature opens; "" if it is open or has no such text.</summary>
    public string LevelText { get; }

    public bool HasBadge => config is { Enabled: true, FeatureActionable: true };

    protected override Painting Face => face;

    void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var skin = look.Skin;
        var isOpen = config.Enabled;
        var paper = Painters.Button.Plate(canvas, look, box, skin.Quiet, Depth, corner: skin.Corners.Row);
        var picture = new SKPoint(paper.Left + 66, paper.MidY);
        look.Pictures.Show(canvas, config.ItemSprite, picture, 84, opacity: isOpen ? 1 : 0.55f);

        var left = paper.Left + 126;
        // The end is painted before the name because its left limit, less a gap of 16, decides how
        // much room the name gets.
        var right = PaintEnd(canvas, look, new(paper.Right - 52, paper.MidY));
        var name = skin.Heading with { Anchor = Side.Left, Color = isOpen ? skin.Ink : skin.SoftInk };
        look.Letters.Write(canvas, Text, new(left, paper.MidY + 1), name, room: right - 16 - left);
    }

    /// <returns>The left end of what was painted.</returns>
    float PaintEnd(SKCanvas canvas, Look look, SKPoint end)
    {
        const float icon = 64;
        if (!config.Enabled)
            return Badge.Locked(canvas, look, end, LevelText).Left;

        if (!HasBadge)
            LineIcon.Next.Paint(canvas, end, 52, look.Skin.Wood.Lip.Opacity(0.6f));
        else if (config.CustomActionableIcons.Count == 0)
            Badge.Count(canvas, look, end, "!");
        else
        {
            // The first picture stands at the end point and the second 64 + 8 = 72 to the left of
            // it.
            foreach (var (index, picture) in config.CustomActionableIcons.Take(MostBadges).Index())
                look.Pictures.Show(canvas, picture, end.Moved(-index * (icon + 8), 0), icon);
        }

        // Two pictures reserve 64 * 1.6 = 102.4 to the left of the end point; a single picture,
        // the "!" or the arrow reserves 32.
        return end.X - icon * (HasBadge && config.CustomActionableIcons.Count > 1 ? 1.6f : 0.5f);
    }
}
