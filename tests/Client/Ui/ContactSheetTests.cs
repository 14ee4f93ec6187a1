using System.Numerics;
using SkiaSharp;

namespace Glyphora.Client.Tests;

/// <summary>
/// Shows every popup of the game in every language, on a squat, a normal and a tall screen. Somebody should look at the
/// sheets that it leaves in the build folder; what can be told without eyes it tells itself.
/// </summary>
public sealed class ContactSheetTests
{
    /// <summary>Of a shot's width to the canvas's.</summary>
    const float Size = 1 / 3f;

    static readonly int[] Heights = [1440, 1920, 2400];

    [Theory]
    [InlineData("en", Themes.Skeuomorphic)]
    [InlineData("en", Themes.Nut)]
    [InlineData("es", Themes.Skeuomorphic)]
    [InlineData("fr", Themes.Skeuomorphic)]
    [InlineData("de", Themes.Skeuomorphic)]
    public void Every_popup_is_complete(string language, Themes theme)
    {
        var faults = new SortedSet<string>();
        var shots = Heights.Select(height => Shoot(language, theme, height, faults)).ToList();
        Save(shots, $"{language} {theme}");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>What a button leads to has its texts, pictures and sounds, too.</summary>
    [Fact]
    public void Every_button_does_its_work()
    {
        var faults = new SortedSet<string>();
        var (popup, button, popups) = (0, 0, 1);
        while (popup < popups)
        {
            using var game = new PopupSamples(faults);
            popups = PopupSamples.Paths.Count;
            var window = game.Show(PopupSamples.Paths[popup]);
            var buttons = window.FindAll<Button>().Where(found => found.IsUsable).ToList();
            if (button < buttons.Count)
                buttons[button].Click();
            game.Pass(seconds: 4);
            (popup, button) = button + 1 < buttons.Count ? (popup, button + 1) : (popup + 1, 0);
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static List<SKImage> Shoot(string language, Themes theme, int height, SortedSet<string> faults)
    {
        using var game = new PopupSamples(faults, language, theme, height, Size);
        var shots = new List<SKImage>();
        foreach (var path in PopupSamples.Paths)
        {
            var window = game.Show(path);
            shots.Add(game.Shot());
            foreach (var button in window.FindAll<Button>().Where(button => !CanReach(button)))
                faults.Add($"{path}: the button {button.Object.Name} can't be reached at a height of {height}.");

            if (window.Get<VLMWindow>() is { } closed)
                closed.CloseWindow();
            else
                window.Destroy();
            game.Pass(seconds: 0.5);
            if (!window.IsDestroyed)
                faults.Add($"{path} doesn't close.");
        }

        return shots;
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

    static void Save(List<List<SKImage>> columns, string name)
    {
        const int gap = 12;
        var rows = columns[0].Count;
        var (width, height) = (columns[0][0].Width + gap, columns.Max(column => column[0].Height) + gap);
        var across = Math.Max(1, 8 / columns.Count); // popups side by side
        using var sheet = SKSurface.Create(new SKImageInfo(
            width * columns.Count * Math.Min(across, rows), height * ((rows + across - 1) / across)));
        for (var i = 0; i < rows; i++)
        {
            for (var column = 0; column < columns.Count; column++)
            {
                var x = (i % across * columns.Count + column) * width;
                sheet.Canvas.DrawImage(columns[column][i], x, i / across * height, SKSamplingOptions.Default);
            }
        }

        var folder = Directory.CreateDirectory(Path.Combine(Assets.Folder, "../popups"));
        using var picture = sheet.Snapshot();
        using var file = File.Create(Path.Combine(folder.FullName, $"{name}.png"));
        picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
    }
}
