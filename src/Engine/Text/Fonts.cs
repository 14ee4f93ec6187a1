using System.Text;
using System.Text.Json;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// The game's fonts. No file has every letter, so each weight has a list of them, best first.
/// "fonts/fonts.json" names them. What none of them can write is left to the machine's own.
/// </summary>
public sealed class Fonts
{
    const int PictureSign = 0xFE0F;
    const int Joiner = 0x200D;

    readonly Dictionary<string, Face> faces = [];
    readonly Dictionary<Weight, Face[]> lists = [];
    readonly Dictionary<(Weight, char), Face> found = [];
    readonly SystemFonts system = new();

    /// <summary>A font for painters that shape letters by themselves.</summary>
    public SKFont Font(Weight weight, float size) => Main(weight).Font(size);

    /// <summary>How high capitals stand.</summary>
    public float CapHeight(TextStyle style) => Main(style.Weight).CapHeight * style.Size;

    /// <summary>The face that most letters have, which also decides where they stand.</summary>
    internal Face Main(Weight weight) => All(weight)[0];

    /// <summary>The first face that has all of one character as readers see it, with its marks.</summary>
    internal Face For(Weight weight, ReadOnlySpan<char> character)
    {
        if (character.Length > 1)
            return Choose(weight, character);

        if (!found.TryGetValue((weight, character[0]), out var face))
            found[(weight, character[0])] = face = Choose(weight, character);
        return face;
    }

    Face Choose(Weight weight, ReadOnlySpan<char> character)
    {
        // Some signs exist as a letter and as a picture; a mark behind them asks for the picture.
        var wantsPicture = character.Contains((char)PictureSign);
        Face? second = null;
        foreach (var face in All(weight))
        {
            if (!HasAll(face, character))
                continue;
            if (!wantsPicture || face.IsPictures)
                return face;
            second ??= face;
        }

        return second ?? ForFirst(weight, character);
    }

    /// <summary>Where no face has the whole character, what it begins with matters most.</summary>
    Face ForFirst(Weight weight, ReadOnlySpan<char> character)
    {
        Rune.DecodeFromUtf16(character, out var first, out _);
        return Array.Find(All(weight), face => face.Has(first.Value)) ??
            system.For(weight, first.Value) ?? Main(weight);
    }

    static bool HasAll(Face face, ReadOnlySpan<char> character)
    {
        foreach (var rune in character.EnumerateRunes())
        {
            if (rune.Value is not (PictureSign or Joiner) && !face.Has(rune.Value))
                return false;
        }

        return true;
    }

    Face[] All(Weight weight)
    {
        if (!lists.TryGetValue(weight, out var list))
            lists[weight] = list = Open(weight);
        return list;
    }

    Face[] Open(Weight weight)
    {
        var names = new List<string>();
        var list = Stage.Resources.Text("fonts/fonts");
        if (list != "" && JsonDocument.Parse(list).RootElement.TryGetProperty($"{(int)weight}", out var files))
            names.AddRange(files.EnumerateArray().Select(file => file.GetString()!));

        var opened = new List<Face>();
        foreach (var name in names)
        {
            if (!faces.TryGetValue(name, out var face))
            {
                if (Assets.Find($"fonts/{Path.GetFileNameWithoutExtension(name)}") is not { } file)
                    continue;
                faces[name] = face = new Face(file);
            }

            opened.Add(face);
        }

        if (opened.Count == 0)
            opened.Add(new Face(file: null));
        return [.. opened];
    }
}
