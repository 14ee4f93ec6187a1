using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Shares a picture of the game, with a sentence and, where others can follow it, a link.</summary>
public sealed class TZScreenshotter : MonoSingletonSelfGenerating<TZScreenshotter>, ILasting
{
    /// <summary>
    /// Leads to a page of our server. One that only this machine can reach is of no use to anybody else, so then there
    /// is no link.
    /// </summary>
    public static string CurrentLevelLink
    {
        get
        {
            var page = new Uri(string.Format(Meta.GetUrlSharePrefix(), "us")).PathAndQuery;
            return Uri.TryCreate(App.NetworkManager.ServerURL, UriKind.Absolute, out var server) && !server.IsLoopback
                ? new Uri(server, page).AbsoluteUri
                : "";
        }
    }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <param name="area">What is in the picture; else the whole window, as when the area can't be seen whole.</param>
    public void DoTakeScreenshot(SceneObject? area = null)
    {
        foreach (var notice in Stage.Scenes.FindAll<TZMessageFlyout>())
        {
            notice.Close();
            notice.Object.IsOn = false; // at once, or the last picture's notice is in this one
        }

        using var screen = Stage.Screen.Shot(Stage.Host.Size);
        using var part = area == null ? null : screen.Subset(SKRectI.Round(Stage.Screen.PixelsOf(area)));
        Share(Save(part ?? screen, Path.Combine("SavedImages", "screenshot-1.png")));
    }

    /// <summary>Shares the orchard with the game's name.</summary>
    public void ShareDefault()
    {
        using var card = LobbyView.Postcard();
        Share(Save(card, "share-default.png"));
    }

    /// <returns>The file; "" when it can't be written, which leaves the text to share.</returns>
    static string Save(SKImage picture, string name)
    {
        var (file, isSaved) = (Path.Combine(Stage.DataFolder, name), false);
        Log.Try(() =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes(file, data.ToArray());
            isSaved = true;
        }, "A picture to share could not be saved");
        return isSaved ? file : "";
    }

    static void Share(string picture)
    {
        var tag = $"#{App.Configuration.AppConfig.GameName.Replace(" ", "")}";
        var text = string.Format(Meta.GetShareTextScreenShot(), tag);
        TrackingComponent.LeaveFor(AppPauseIntent.Share);
        SharePlugin.Share(text, CurrentLevelLink, subject: text, imgPath: picture);
    }
}
