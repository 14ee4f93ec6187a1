using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Glyphora.Client.Tests;

/// <summary>
/// Shows every popup of the game in every language, on a squat, a normal and a tall screen. Somebody should look at the
/// sheets that it leaves in build/popups, a folder for each feature; what can be told without eyes it tells itself.
/// </summary>
public sealed class ContactSheetTests
{
    /// <summary>Of a shot's width to the canvas's.</summary>
    const float Size = 1 / 3f;

    const int ShotsAcross = 6;

    static readonly int[] Heights = [1440, 1920, 2400];

    public static TheoryData<string> Popups => [.. Sample.All.Select(sample => sample.Name).Distinct()];

    public static TheoryData<string, string, Themes> Sheets
    {
        get
        {
            var sheets = new TheoryData<string, string, Themes>();
            foreach (var feature in Sample.All.GroupBy(sample => sample.Feature))
            {
                sheets.Add(feature.Key, "en", Themes.Nut);
                string[] languages = feature.All(sample => sample.IsEnglishOnly) ? ["en"] : ["en", "es", "fr", "de"];
                foreach (var language in languages)
                    sheets.Add(feature.Key, language, Themes.Skeuomorphic);
            }

            return sheets;
        }
    }

    /// <summary>All shapes are tried. The first sheet shows them all, the others the one with the least room.</summary>
    [Theory]
    [MemberData(nameof(Sheets))]
    [Trait("Long", "yes")]
    public void Every_popup_is_complete(string feature, string language, Themes theme)
    {
        var faults = new SortedSet<string>();
        var samples = Sample.All.Where(one => one.Feature == feature && (language == "en" || !one.IsEnglishOnly));
        var columns = new List<List<SKImage>>();
        foreach (var height in Heights)
        {
            using var game = new SampleLevel(faults, language, theme, height, Size);
            var isShown = height == Heights[0] || (language, theme) == ("en", Themes.Skeuomorphic);
            if (isShown)
                columns.Add([]);
            foreach (var sample in samples)
            {
                var window = game.Show(sample);
                if (isShown)
                    columns[^1].Add(game.Shot());
                Try(game, window, $"{sample.Type.Name}, at a height of {height},", faults);
            }
        }

        Save(columns, feature, $"{language} {theme}");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>What a button leads to has its texts, pictures and sounds, too.</summary>
    [Theory]
    [MemberData(nameof(Popups))]
    public void Every_button_does_its_work(string popup)
    {
        var faults = new SortedSet<string>();
        foreach (var sample in Sample.All.Where(sample => sample.Name == popup))
        {
            for (int button = 0, count = 1; button < count; button++)
            {
                using var game = new SampleLevel(faults);
                var buttons = game.Show(sample).FindAll<Button>().Where(IsWorthTrying).ToList();
                count = buttons.Count;
                buttons.ElementAtOrDefault(button)?.Click();
                game.Pass(seconds: 4);
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Escape presses a button in each popup that has any, unless the popup itself says that the player has to choose.
    /// </summary>
    [Theory]
    [MemberData(nameof(Popups))]
    public void Escape_leads_out_of_every_popup(string popup)
    {
        foreach (var sample in Sample.All.Where(sample => sample.Name == popup))
        {
            using var game = new SampleLevel(new SortedSet<string>());
            var window = game.Show(sample);
            var hasToChoose = window.Get<VLMWindow>() is not { BackButtonCanClose: true };
            var buttons = window.FindAll<PushButton>().Where(button => button.IsUsable).Select(button => button.Text);
            Assert.True(hasToChoose || !buttons.Any() || window.Stage.Input.Back.Press(), string.Join(", ", buttons));
        }
    }

    /// <summary>The cells of a large grid are all alike: its first stands for them.</summary>
    static bool IsWorthTrying(Button button) => button.IsUsable && (button.Object.SiblingIndex == 0
        || button.Object.Parent is not { Children.Count: > 20 } grid || grid.Get<GridLayout>() == null);

    /// <summary>Its buttons can be reached, and it closes.</summary>
    static void Try(SampleLevel game, SceneObject window, string name, SortedSet<string> faults)
    {
        foreach (var button in window.FindAll<Button>().Where(button => !CanReach(button)))
            faults.Add($"{name} has a button {button.Object.Name} that can't be reached.");

        if (window.Get<VLMWindow>() is { } closed)
            closed.CloseWindow();
        else
            window.Destroy();
        game.Pass(seconds: 0.5);
        if (!window.IsDestroyed)
            faults.Add($"{name} doesn't close.");
    }

    /// <summary>On the screen, and nothing lies over it: neither in its middle nor near its corners.</summary>
    static bool CanReach(Button button)
    {
        var thing = button.Object;
        var (half, middle, reach) = (
            thing.Stage.Screen.Canvas / 2, new Vector2(thing.Box.MidX, thing.Box.MidY), thing.Size * 0.35f);
        var points = new Vector2[] { new(0, 0), new(-1, -1), new(1, -1), new(-1, 1), new(1, 1) }
            .Select(corner => thing.AtWorld(middle + corner * reach));
        return points.All(point =>
            thing.FindAbove<ScrollView>()?.Object.Covers(point) == false || // it can be scrolled to
            Vector2.Abs(point).X < half.X && Vector2.Abs(point).Y < half.Y &&
            thing.Stage.Input.Find(point) is { } found && (found == thing || found.IsBelow(thing)));
    }

    static void Save(List<List<SKImage>> columns, string feature, string name)
    {
        const int gap = 12;
        var rows = columns[0].Count;
        var (width, height) = (columns[0][0].Width + gap, columns.Max(column => column[0].Height) + gap);
        var across = ShotsAcross / columns.Count; // popups side by side
        using var sheet = SKSurface.Create(new SKImageInfo(
            width * columns.Count * Math.Min(across, rows), height * ((rows + across - 1) / across)));
        for (var i = 0; i < rows; i++)
        {
            for (var column = 0; column < columns.Count; column++)
            {
                var x = (i % across * columns.Count + column) * width;
                sheet.Canvas.DrawImage(columns[column][i], x, i / across * height, SKSamplingOptions.Default);
                columns[column][i].Dispose();
            }
        }

        var folder = Directory.CreateDirectory(Path.Combine(Root(), "build", "popups", feature));
        using var pixels = sheet.PeekPixels();
        using var file = File.Create(Path.Combine(folder.FullName, $"{name}.png"));
        pixels.Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1));
    }

    static string Root([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../../..");
}
