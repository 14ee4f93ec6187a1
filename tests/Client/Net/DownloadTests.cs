/*
 * Tests the loading of pictures, single files and bundles against a fake server that runs beside
 * the game. Requests go out in real time, so a test starts its downloads, waits with InRealTime
 * until the callbacks have come and then checks what arrived, what lies on the disk and what the
 * server heard. Errors that a test provokes are announced beforehand with ExpectErrors. The bundle
 * tests also restart the game, with settings and files carried over from one start to the next.
 */
using System.IO.Compression;
using SkiaSharp;

namespace Glyphora.Client.Tests;

/// <summary>
/// Tests of one collection do not run side by side, which keeps them from slowing each other while
/// they wait for real time to pass.
/// </summary>
[Collection(RealTime.Name)]
public sealed class DownloadTests : GameFixture
{
    readonly FakeServer server = new();

    public DownloadTests()
    {
        App.NetworkManager.ServerURL = server.Address;
        // This answers for paths that are not in server.Files, so a missing file is a 404 unless a
        // test says otherwise.
        server.Answer = _ => (404, "");
    }

    protected override FakeServer? Server => server;

    /// <summary>
    /// The picture is blank; its width is what tells one download from another.
    /// </summary>
    static byte[] Picture(int size = 4)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        using var image = surface.Snapshot();
        return image.Encode().ToArray();
    }

    static byte[] Bundle(params (string Name, byte[] Content)[] files)
    {
        var archive = new MemoryStream();
        // The archive has to be closed before the bytes are taken, because the zip directory is
        // written on closing; leaveOpen keeps the stream readable afterwards.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, content) in files)
            {
                using var entry = zip.CreateEntry(name).Open();
                entry.Write(content);
            }
        }

        return archive.ToArray();
    }

    [Fact]
    public void Only_the_game_server_learns_who_asks()
    {
        ExpectErrors("away.png failed");
        using var other = new FakeServer();
        server.Files["/files/fox.png"] = other.Files["/fox.png"] = Picture();
        // away.png redirects to the other server. That download has to fail rather than follow,
        // which is why the other server hears a single request, the direct one, and why it carries
        // neither the device nor the language.
        server.Answer = heard => heard.Target == "/files/away.png" ? (302, other.Address + "/fox.png") : (200, "{}");

        var came = new List<bool>();
        App.NetworkManager.DoPost("/api/a", null, (_, reply) => came.Add(reply != null));
        foreach (var url in new[] { "/files/fox.png", other.Address + "/fox.png", "/files/away.png" })
            ImageRequest.Download(url, "fox.png", (_, picture) => came.Add(picture != null));
        InRealTime(() => came.Count == 4);

        // Replies may come in any order, so they are sorted; false comes first and stands for the
        // refused redirect.
        Assert.Equal([false, true, true, true], came.Order());
        Assert.Equal(3, server.Requests.Count);
        Assert.All(server.Requests, heard => Assert.Equal((App.Player.Uuid, "en"), Caller(heard)));
        Assert.Equal((null, null), Caller(Assert.Single(other.Requests)));

        static (string?, string?) Caller(Heard heard) => (heard.Headers["X-Device"], heard.Headers["Accept-Language"]);
    }

    [Fact]
    public void Pictures_come_one_after_the_other_whatever_becomes_of_each()
    {
        ExpectErrors("on purpose", "it is no picture", "c.png failed", "../out.png");
        server.Files["/art/a.png"] = Picture();
        server.Files["/art/b.png"] = "no picture"u8.ToArray();
        server.Files["/out.png"] = Picture(5);
        server.Files["/art/d.png"] = Picture(8);

        var came = new List<string>();
        foreach (var name in new[] { "a", "b", "c", "../out", "d" })
        {
            // Each download ends differently: the callback of a throws, b is no picture, c is
            // missing, "../out" leads out of the folder, and d is fine. The queue has to reach d
            // all the same, in the order of the calls. The picture of "../out" is handed over but
            // not stored.
            QueuedResourceDownloader.Instance.DownloadAsset($"{name}.png", server.Address + "/art/", (file, picture) =>
            {
                came.Add($"{file} {picture?.Width}");
                if (name == "a")
                    throw new InvalidOperationException("on purpose");
            });
        }

        InRealTime(() => came.Count == 5);
        Assert.Equal(["a.png 4", "b.png ", "c.png ", "../out.png 5", "d.png 8"], came);
        Assert.False(File.Exists(Path.Combine(Stage.DataFolder, "out.png")));
        Assert.True(ImageRequest.ImageInLocal("a.png"));
        Assert.False(ImageRequest.ImageInLocal("b.png"));
        // A second load returns the same object, so the picture is not decoded again.
        Assert.Same(ImageRequest.LoadLocally("d.png"), ImageRequest.LoadLocally("d.png"));
        Assert.Null(ImageRequest.LoadLocally("c.png"));
    }

    [Fact]
    public void Without_a_network_nobody_is_answered_within_the_call()
    {
        App.NetworkManager.ServerURL = "";
        var came = new List<string>();
        QueuedResourceDownloader.Instance.DownloadAsset("a.png", "/art/", (file, _) => came.Add(file));
        // Even a download that cannot start answers in a later frame, so a caller can finish its
        // own work before its callback runs.
        Assert.Empty(came);
        Frames(3);
        Assert.Equal(["a.png"], came);
    }

    [Theory]
    [InlineData("../settings.json")]
    [InlineData("/etc/passwd")]
    [InlineData("")]
    [InlineData("a/../../b")]
    public void No_name_leads_out_of_its_folder(string name)
    {
        // Saving first makes sure that there is a settings file one level above, whose survival
        // can be checked. "a/../../b" goes into a folder before it climbs out, so looking at the
        // start of the name would not be enough.
        Stage.Settings.Save();
        Assert.ThrowsAny<ArgumentException>(() => ImageRequest.DeleteLocalAsset(name));
        Assert.True(File.Exists(Path.Combine(Stage.DataFolder, "settings.json")));
    }

    [Fact]
    public void Any_file_can_be_fetched_into_a_folder()
    {
        ExpectErrors("/none failed");
        server.Files["/q.json"] = "{}"u8.ToArray();
        var folder = Path.Combine(Stage.DataFolder, "questions");
        var answers = new List<(bool, int?)>();
        void Take(bool success, byte[]? content) => answers.Add((success, content?.Length));

        RemoteResourcesLoadingController.DownloadItem(server.Address + "/q.json", "q", "json", folder, Take);
        // The second download waits for the first, so the order of the answers is fixed. The
        // failed one gives false and null and leaves no file behind.
        InRealTime(() => answers.Count == 1);
        RemoteResourcesLoadingController.DownloadItem(server.Address + "/none", "n", "", folder, Take);
        InRealTime(() => answers.Count == 2);
        Assert.Equal([(true, 2), (false, null)], answers);
        Assert.Equal(["q.json"], Directory.GetFiles(folder).Select(Path.GetFileName));
    }

    /// <summary>Starts the application with the bundles that its configuration names.</summary>
    DLCManager Bundles(int version)
    {
        // With an empty address nothing can be fetched during the first two frames; the bundles
        // have to start loading once the address is there.
        App.NetworkManager.ServerURL = "";
        new SceneObject("App").Add(new WordApp
        {
            Configs = new() { DlcConfig = new() { Version = version, PackingTags = ["apples"] } },
        });
        Frames(2);
        App.NetworkManager.ServerURL = server.Address; // the game's own server takes a moment to start
        Frames(1);
        return App.DLCManager!;
    }

    [Fact]
    public void A_newer_bundle_takes_over_once_it_is_whole()
    {
        ExpectErrors("v4/apples failed");
        server.Files["/files/tavro_games/v3/apples"] = Bundle(("fox.png", Picture(3)), ("song.ogg", [1, 2]));
        var bundles = Bundles(version: 3);
        InRealTime(() => bundles.IsAssetAvailable("apples"));
        Assert.Equal(3, ResourceLoader.Instance.GetTextureFromBundle("apples", "fox")!.Width);
        Assert.Equal([1, 2], ResourceLoader.Instance.GetSoundFromBundle("apples", "song"));
        Assert.Null(ResourceLoader.Instance.GetFontFromBundle("apples", "fox")); // there is a picture of that name
        // An unknown bundle is an error, whereas an unknown name within a bundle gives null.
        Assert.Throws<InvalidOperationException>(() => ResourceLoader.Instance.GetTextureFromBundle("pears", "fox"));

        // The next build names version 4, which is damaged on the server at first, and then swells to 300 MB.
        var flood = Enumerable.Repeat(new byte[30_000_000], 10).Select((zeros, i) => ($"{i}.png", zeros)).ToArray();
        // Each round has the content served as version 4 and the version expected to be in use
        // afterwards. The damaged and the oversized archive both leave version 3 in place, and the
        // third round goes over to 4. Zeros pack very tightly, so the size of the flood shows on
        // unpacking rather than in the download.
        foreach (var (content, version) in new[]
        {
            (new byte[50], 3), (Bundle(flood), 3), (Bundle(("fox.png", Picture(4))), 4),
        })
        {
            // The settings hold which version is stored, so they have to be written out before the
            // restart.
            Stage.Settings.Save();
            Restart();
            server.Files.Remove("/files/tavro_games/v3/apples"); // it is on the disk
            server.Files["/files/tavro_games/v4/apples"] = content;
            bundles = Bundles(version: 4);
            // Version 3 is available from the disk at once, so the wait must also last until the
            // attempt at version 4 is over.
            InRealTime(() => bundles.IsAssetAvailable("apples") && !bundles.IsBusy);
            Assert.Equal(version, bundles.GetBundle("apples")!.Version);
            Assert.Equal(version == 4, File.Exists(Path.Combine(Stage.DataFolder, "bundles/tavro_games/v4/apples")));
            Assert.Equal($$"""{"apples":{{version}}}""", Stage.Settings.GetString("PP_SavedDLC"));
        }

        AssetBundle? given = null;
        // The wanted version is already loaded, so the callback runs within the call and receives
        // the same object.
        bundles.DownloadResource("tavro_games", "apples", 4, bundle => given = bundle);
        Assert.Same(bundles.GetBundle("apples"), given);
    }
}
