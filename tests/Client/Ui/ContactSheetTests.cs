using System.Numerics;
using Glyphora.Client.Ui;
using Glyphora.Client.Ui.Painters;
using SkiaSharp;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client.Tests.Ui;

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
    [InlineData("en", "Orchard")]
    [InlineData("en", "Nut")]
    [InlineData("es", "Orchard")]
    [InlineData("fr", "Orchard")]
    [InlineData("de", "Orchard")]
    public void Every_popup_is_complete(string language, string skin)
    {
        var faults = new SortedSet<string>();
        var shots = Heights.Select(height => Shoot(language, skin, height, faults)).ToList();
        Save(shots, $"{language} {skin}");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static List<SKImage> Shoot(string language, string skin, int height, SortedSet<string> faults)
    {
        using var host = new HeadlessHost((int)(1080 * Size), (int)(height * Size));
        var stage = new Stage(host, seed: 1);
        var name = "";
        Log.Written += (level, text, exception) => faults.Add($"{name}: {text} {exception?.Message}");
        Localization.Instance.CurrentLanguage = language;
        Localization.Instance.GameName = "Glyphora";
        Localization.Instance.SetLocalizedCurrency(
            App.GetBehavior().MetaGameBehavior.GetSpecialCurrencyLocalizationKey());
        Theme.Wear(skin == "Nut" ? Skins.Nut : Skins.Orchard);
        new SceneObject("Game").Fill().Add(new Sheet(Theme.Skin.Felt.Top));
        new SceneObject("Audio").Add<TZAudioController>();
        new Features().PutInPlace(); // so that every button shows

        var shots = new List<SKImage>();
        foreach (var (path, template) in Stage.One<Templates>().All)
        {
            name = path;
            var window = template.Instantiate(active: false);
            PopupSamples.SetUp(window);
            if (window.Get<VLMWindow>() == null)
                window.Add<TZWindow>();
            window.IsOn = true;
            for (var i = 0; i < 40; i++)
                stage.Frame(1 / 60.0);

            shots.Add(stage.Screen.Shot(host.Size));
            foreach (var button in window.FindAll<Button>().Where(button => !CanReach(button)))
                faults.Add($"{path}: the button {button.Object.Name} can't be reached at a height of {height}.");
            VLMWindow.CloseWindow(window);
            window.DestroyNow();
        }

        return shots;
    }

    /// <summary>On the screen, and nothing lies over it: neither in its middle nor near its corners.</summary>
    static bool CanReach(Button button)
    {
        var thing = button.Object;
        var (half, reach) = (thing.Stage.Screen.Canvas / 2, thing.Size * 0.35f);
        var points = new Vector2[] { new(0, 0), new(-1, -1), new(1, -1), new(-1, 1), new(1, 1) }
            .Select(corner => thing.AtWorld(corner * reach));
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
