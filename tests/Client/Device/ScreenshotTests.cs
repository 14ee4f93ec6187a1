using SkiaSharp;

namespace Glyphora.Client.Tests;

public sealed class ScreenshotTests : WindowFixture
{
    readonly HeadlessHost host = new(540, 960);

    public ScreenshotTests() => new SceneObject("Notices").Add<TZFlyoutManager>();

    protected override IHost Host => host;

    [Theory]
    [InlineData(0, 400, 200, 200, 100)]
    [InlineData(0, 0, 0, 540, 960)] // nothing to see
    [InlineData(500, 400, 200, 540, 960)] // beyond the edge
    public void An_area_is_cut_out_where_it_can_be(float x, float width, float height, int wide, int high)
    {
        var area = new SceneObject("Area") { X = x, Size = new(width, height) };
        Frames(1);
        TZScreenshotter.Instance.DoTakeScreenshot(area);
        using var picture = SKBitmap.Decode(Path.Combine(Stage.DataFolder, "SavedImages", "screenshot-1.png"));
        Assert.Equal((wide, high), (picture.Width, picture.Height));
    }

    [Fact]
    public void The_notice_of_the_last_picture_is_not_in_the_next()
    {
        var file = Path.Combine(Stage.DataFolder, "SavedImages", "screenshot-1.png");
        Frames(1);
        TZScreenshotter.Instance.DoTakeScreenshot();
        var first = File.ReadAllBytes(file);
        Seconds(2);
        Assert.NotNull(Stage.Scenes.Find<TZMessageFlyout>());

        TZScreenshotter.Instance.DoTakeScreenshot();
        Assert.Equal(first, File.ReadAllBytes(file));
    }

    [Theory]
    [InlineData("http://127.0.0.1:4000", "")] // nobody else could follow it
    [InlineData("https://words.example.org", "https://words.example.org/word/invite?")]
    public void A_link_comes_along_where_others_can_follow_it(string server, string link)
    {
        App.NetworkManager.ServerURL = server;
        TZScreenshotter.Instance.ShareDefault();
        Assert.Equal($"I found a new word game! #\n{link}".Trim('\n'), host.Clipboard);
        Assert.True(File.Exists(Path.Combine(Stage.DataFolder, "share-default.png")));

        Assert.Equal(AppPauseIntent.Share, TrackingComponent.CurrentIntent);
        Seconds(6);
        Assert.Equal(AppPauseIntent.None, TrackingComponent.CurrentIntent);
    }
}
