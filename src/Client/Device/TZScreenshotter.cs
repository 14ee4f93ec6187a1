using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Shares a picture of the game, with a sentence and, if others can open it, a link.</summary>
public sealed class TZScreenshotter : MonoSingletonSelfGenerating<TZScreenshotter>, ILasting
{
    /// <summary>
    /// The link to a page on our server. It is empty if the server runs on this machine, where nobody else could open
    /// it.
    /// </summary>
    public static string CurrentLevelLink
    {
        get
        {
            var page = new Uri(string.Format(Meta.GetUrlSharePrefix(), "us")).PathAndQuery;
            var server = App.NetworkManager;
            return server.IsForOthers && Uri.TryCreate(server.ServerURL, UriKind.Absolute, out var address)
                ? new Uri(address, page).AbsoluteUri
                : "";
        }
    }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <param name="area">
    /// The part of the screen to show; without one, or if it isn't fully visible, the whole window.
    /// </param>
    public void DoTakeScreenshot(SceneObject? area = null)
    {
        foreach (var notice in Stage.Scenes.FindAll<TZMessageFlyout>())
        {
            notice.Close();
            notice.Object.IsOn = false; // at once, or the notice would be in the picture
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

    /// <returns>The file's path; empty when it can't be written, so that only the text is shared.</returns>
    static string Save(SKImage picture, string name)
    {
        var file = Path.Combine(Stage.DataFolder, name);
        var isSaved = false;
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
