using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// The fonts that the machine has, for letters that none of the game's own can write, such as Chinese names.
/// </summary>
sealed class SystemFonts
{
    readonly Dictionary<(Weight, int), Face?> known = [];
    readonly Dictionary<(Weight, string), Face> faces = [];
    readonly Dictionary<Weight, SKTypeface[]> families = [];

    /// <returns>Null when the machine has no such letter, either.</returns>
    public Face? For(Weight weight, int codepoint)
    {
        if (!known.TryGetValue((weight, codepoint), out var face))
            known[(weight, codepoint)] = face = Choose(weight, codepoint);
        return face;
    }

    Face? Choose(Weight weight, int codepoint)
    {
        // A text looks best in few fonts, so those that are in use come first.
        foreach (var ((of, _), face) in faces)
        {
            if (of == weight && face.Has(codepoint))
                return face;
        }

        return Find(weight, codepoint) is { } font ? faces[(weight, font.FamilyName)] = new(font) : null;
    }

    SKTypeface? Find(Weight weight, int codepoint)
    {
        var machine = SKFontManager.Default;
        using var style = new SKFontStyle((int)weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        if (!OperatingSystem.IsLinux())
            return machine.MatchCharacter(null, style, null, codepoint);

        // On Linux, Skia can't be asked for a letter, so we look through all families. Those without serifs suit ours.
        if (!families.TryGetValue(weight, out var fonts))
        {
            families[weight] = fonts = [.. machine.FontFamilies
                .OrderByDescending(family => family.Contains("Sans"))
                .Select(family => machine.MatchFamily(family, style)).OfType<SKTypeface>()];
        }

        return Array.Find(fonts, font => Has(font, codepoint));
    }

    static bool Has(SKTypeface font, int codepoint)
    {
        using var letters = new SKFont(font);
        return letters.ContainsGlyph(codepoint);
    }
}
