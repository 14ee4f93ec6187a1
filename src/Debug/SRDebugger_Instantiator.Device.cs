using System.Collections;
using System.Globalization;
using SkiaSharp;

namespace Glyphora.Debug;

// What a tester does to the machine: pictures of the game, too little memory, the end.
public sealed partial class SRDebugger_Instantiator
{
    const int PictureSide = 512, MostPictures = 1024;
    const double PictureSeconds = 0.5;

    readonly List<SKBitmap> wastedMemory = [];

    static SRDebugger_Instantiator? Instance => Stage.Current.Scenes.Find<SRDebugger_Instantiator>();

    /// <summary>Keeps a picture of the window in the data folder.</summary>
    /// <param name="factor">How much larger than the window.</param>
    public static void SaveScreenshot(int factor)
    {
        var time = DateTimeCheat.Now.ToString("yyyy-MM-dd_hh-mm-ss-tt", CultureInfo.InvariantCulture);
        var file = $"Screenshot--{WordApp.GamePathName}-{time}.png";
        var stage = Stage.Current;
        using var picture = stage.Screen.Shot(new(stage.Host.Size.Width * factor, stage.Host.Size.Height * factor));
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(Stage.DataFolder, file), data.ToArray());
        Log.Warning($"Captured screenshot {file}");
    }

    /// <summary>Takes more and more memory, to see what the game does when there is none left.</summary>
    public static void StartBloatTheMemory()
    {
        Instance?.StopRoutines();
        Instance?.Run(Instance.BloatTheMemory());
    }

    /// <summary>Ends the game after a countdown from three.</summary>
    public static void StartExitApp()
    {
        DebugMessageDisplay.DisplayMessage("Player Reset. Game will exit in 3 seconds...", 4);
        Stage.Current.Routines.Run(ExitApp());
    }

    IEnumerator BloatTheMemory()
    {
        while (wastedMemory.Count < MostPictures)
        {
            yield return Wait.RealSeconds(PictureSeconds);
            var picture = new SKBitmap(PictureSide, PictureSide);
            picture.Erase(SKColors.Black); // memory that nobody has written to isn't taken yet
            wastedMemory.Add(picture);
        }

        DebugMessageDisplay.DisplayMessage($"{MostPictures} pictures are in memory. That is all.", 3);
    }

    static IEnumerator ExitApp()
    {
        for (var left = 3; left >= 0; left--)
        {
            Log.Warning($"Exiting App in {left}");
            yield return Wait.RealSeconds(1);
        }

        Stage.Current.Quit();
    }
}
