using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.RegularExpressions;
using Glyphora.Client.Features;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Nimbrel;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Tests;

/// <summary>Names that no compiler checks. A wrong one would be noticed only by who comes to its place.</summary>
public partial class NameTests : GameFixture
{
    /// <summary>Where the code expects the name of a picture. It may choose among several.</summary>
    [GeneratedRegex("""
        (\bPicture(?!s)\w*(\([^()]*\))?|Artwork \{ Name|\.(Art|Prize|Tool|Tile|Draw|Button)|Pictures\.Show|AdCards\.Add)
        \s*(=>|=|:|\()([^;"()]*"(?<name>[^"\n]*)")+
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Picture { get; }

    [GeneratedRegex("^[a-z][a-z0-9]*([/-][a-z0-9]+)*$")]
    private static partial Regex PictureForm { get; }

    [GeneratedRegex("""
        "(?<text>[^"\n]*)"
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Quoted { get; }

    [GeneratedRegex(@"\bSpare[.;]")]
    private static partial Regex Spare { get; }

    protected override IEnumerable<Feature> Features => [.. All.Features, .. Minigames.All.Features];

    [Fact]
    public void Every_picture_that_the_code_names_is_there()
    {
        var names = Sources().SelectMany(code => Picture.Matches(code))
            .SelectMany(match => match.Groups["name"].Captures).Select(capture => capture.Value)
            .Where(name => PictureForm.IsMatch(name)).Concat(AdCards.Current.All.Select(card => card.Picture))
            .Distinct().ToList();
        Assert.Contains("television", names);

        _ = Stage.One<Pictures>(); // draws some of them
        App.Game = GameNames.Nimbrel;
        Feature.PlugIn(new NimbrelFeature()); // draws others, and isn't in any word game
        names.ForEach(name => Stage.Resources.Picture(name));
        Assert.Empty(Errors);
    }

    /// <summary>The server hands these two parts of the tuning on, without knowing what is in them.</summary>
    [Theory]
    [InlineData("knobs")]
    [InlineData("settings")]
    public void Every_switch_of_the_tuning_is_one_that_the_code_asks_for(string part)
    {
        var asked = Sources().SelectMany(code => Quoted.Matches(code)).Select(match => match.Groups["text"].Value)
            .SelectMany(text => text.Split('.')).Concat(Enum.GetNames<FeatureSettingsIds>()).ToHashSet();
        var composed = asked.Where(text => text.Contains('{') && !text.Contains(' '))
            .Select(text => new Regex($"^{Regex.Replace(Regex.Escape(text), @"\\\{.*?}", ".+")}$")).ToList();
        Assert.Empty(
            from file in Directory.GetFiles($"{Root()}/assets/game/server", "*.json", SearchOption.AllDirectories)
            from name in Names(File.ReadAllText(file), part)
            where !asked.Contains(name) && !composed.Exists(form => form.IsMatch(name))
            select $"{Path.GetFileName(file)}: {name}");
    }

    /// <summary>
    /// A reader can pass over the folders named Spare, as long as nothing outside of them names a part.
    /// </summary>
    [Fact]
    public void Nothing_in_use_is_kept_among_the_spare_parts() => Assert.Empty(
        from file in Directory.GetFiles($"{Root()}/src", "*.cs", SearchOption.AllDirectories)
        where !file.Contains("Spare") && Spare.IsMatch(File.ReadAllText(file))
        select file);

    static IEnumerable<string> Names(string json, string part)
    {
        using var tuning = JsonDocument.Parse(
            json, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        return tuning.RootElement.TryGetProperty(part, out var members) ? [.. Below(members)] : [];

        static IEnumerable<string> Below(JsonElement element) => element.ValueKind == JsonValueKind.Object
            ? element.EnumerateObject().SelectMany(member => Below(member.Value).Prepend(member.Name))
            : [];
    }

    static IEnumerable<string> Sources() =>
        from project in new[] { "Client", "Minigames" }
        from file in Directory.GetFiles($"{Root()}/src/{project}", "*.cs", SearchOption.AllDirectories)
        select File.ReadAllText(file);

    static string Root([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../..");
}
