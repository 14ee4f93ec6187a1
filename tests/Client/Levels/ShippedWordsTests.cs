/*
 * Reads the shipped word lists, curves and definitions as plain files, without starting a game,
 * and checks what the rest of the game builds on. For each language the three word classes may not
 * overlap, sample words must be in the right class or missing altogether, and no two levels may
 * share a wheel. For English, each word that can be asked for needs a fitting definition. The
 * samples are chosen words, so a new word build that moves one of them makes a test fail.
 */
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Glyphora.Client.Tests;

/// <summary>What the word build promises the game, whatever its packages bring next time.</summary>
public sealed class ShippedWordsTests
{
    static readonly LevelFiles Files = LevelFiles.Shipped;

    [Theory]
    [InlineData("en", "", "AT|CAT", "SPIT TRAP GREY COLOUR NOR APP WIFI", "DYING PETER PYGMY", "TONY DAMNIT SHIT MILF")]
    [InlineData("es", "es/", "LO|SOL", "NIÑO LLAVE CORAZON EMAIL PAPI HALA TEST GATITO",
        "MORIR PEPE ARE POLIS HACERLO DIMELO", "MARIA PUTA SRTA PETE")]
    [InlineData("fr", "fr/", "SI|RIS", "COEUR FORET NOEL EMAIL WIFI", "MOURIR TAREE AIS MARIE ERE",
        "CHRIST PARIS PUTAIN JANV")]
    [InlineData("de", "de/", "AN|FAN",
        "NICHT ÄPFEL MUSSTE KOMM WEISS FUSS STRASSE CHAT TORE BANKEN HING SAUCE MAMMUT BÄRIN TÜRCHEN",
        "STERBEN FÜHRER RASSE INDER HALF SPIELS ANKOMMT", "BERLIN FICKEN SCHEISSE LKW EMMA")]
    public void Words_are_in_one_class_and_no_wheel_comes_back(
        string language, string folder, string firstLevel, string words, string neverAsked, string strangers)
    {
        string[] lists = ["CommonWords", "UncommonWords", "RareWords"];
        var all = lists.SelectMany(list => WordsOf(folder + list)).ToArray();
        // This finds a word listed in two classes as well as one listed twice in the same class.
        Assert.Empty(all.GroupBy(word => word).Where(group => group.Count() > 1).Select(group => group.Key));
        Assert.Empty(words.Split(' ').Except(all));
        Assert.Empty(strangers.Split(' ').Intersect(all));
        // These words must exist, but as rare ones: a player may find them, and they serve as
        // extras.
        Assert.Empty(neverAsked.Split(' ').Except(WordsOf(folder + "RareWords")));

        using var curve = JsonDocument.Parse(Files.Read($"Levels/android/{language}/Flattened_Levels")!);
        var levels = curve.RootElement.GetProperty("levels").EnumerateArray().ToArray();
        Assert.Equal(firstLevel, levels[0].GetProperty("r").GetString());
        // Sorting the letters makes anagrams equal: CAT and ACT both become ACT, so they count as
        // the same wheel.
        Assert.Distinct(levels.Select(level => string.Concat(level.GetProperty("l").GetString()!.Order())));
        Assert.All(levels, level => Assert.InRange(level.GetProperty("c_t").GetInt32(), 10, 300));
    }

    [Fact]
    public void Every_English_answer_has_a_short_and_decent_meaning_in_its_everyday_sense()
    {
        var lines = File.ReadAllLines(Path.Combine(Assets.Folder, "definitions", "words.txt"));
        Assert.Equal(lines.Order(StringComparer.Ordinal), lines); // the server finds a word by halving
        // The fields are parted by tabs, with the word first and its meaning third. ToDictionary
        // throws if a word has two lines.
        var meanings = lines.Select(line => line.Split('\t')).ToDictionary(line => line[0].ToUpperInvariant(),
            line => line[2]);

        Assert.Empty(WordsOf("CommonWords").Concat(WordsOf("UncommonWords")).Except(meanings.Keys));
        // The last part of the pattern catches a bracket that is opened and never closed, as in a
        // meaning that was cut off.
        Assert.DoesNotContain(meanings, meaning => meaning.Value.Length is < 3 or > 140 ||
            Regex.IsMatch(meaning.Value, @"\(ethnic slur|offensive term|vulgar slang|\bsexual|\([^)]*$"));
        (string Word, string Says)[] expected =
        [
            ("AT", "place"), ("TACO", "tortilla"), ("TIGERS", "stripes"), ("BANANA", "fruit"), ("MICE", "furry"),
            ("BAKED", "oven"), ("BIGGEST", "size"), ("HOPPED", "jump"), ("HOPED", "wish"), ("BUILDING", "roof"),
        ];
        // Each fragment belongs to one sense of the word, so HOPPED must lead to jumping and HOPED
        // to wishing.
        Assert.All(expected, row => Assert.Contains(row.Says, meanings[row.Word]));
    }

    static IEnumerable<string> WordsOf(string list) => Files.ReadFolder($"WordGroups/A/{list}")
        .SelectMany(file => JsonSerializer.Deserialize<string[]>(file.Content)!);
}
