namespace Glyphora.Client.Tests;

public class DeviceTests : GameFixture
{
    readonly HeadlessHost host = new();

    protected override IHost Host => host;

    [Theory]
    [InlineData("""{"success":true,"promos":[{"name":"Pellicot"}],"status":"lapsed_purchaser"}""", true)]
    [InlineData("""{"success":false,"promos":[],"status":"lapsed_purchaser"}""", false)]
    [InlineData("""{"success":true,"status":"lapsed_purchaser"}""", false)]
    public void Promotions_are_fetched_once_and_again_only_after_a_success(string reply, bool isTaken)
    {
        using var server = new FakeServer { Answer = _ => (200, reply) };
        App.NetworkManager.ServerURL = server.Address;
        (App.Player.Id, App.Player.Properties.AdsLastClickedTime) = ("7", DateTime.UnixEpoch.AddSeconds(90));
        InstalledAppsPlugin.Init(); // offline
        new SceneObject("Pinger").Add<NetworkConnectivityPinger>();
        InRealTime(() => NetworkConnectivityPinger.Connected);

        InstalledAppsPlugin.Init();
        InRealTime(() => InstalledAppsPlugin.LastResponse != "");
        InstalledAppsPlugin.Init();
        Assert.Equal(
            (isTaken, isTaken, isTaken ? 1 : 0),
            (InstalledAppsPlugin.Fetched, App.Player.IsLapsingPurchaser, InstalledAppsPlugin.NetworkPromos.Count));

        InstalledAppsPlugin.UpdatePromos();
        Settle();
        var posts = server.Requests.Where(request => request.Target == "/api/gotd").ToList();
        Assert.Equal(isTaken ? 2 : 1, posts.Count);
        Assert.Equal(("7", 90), (posts[0].Body!["user_id"], posts[0].Body!["ad_clicked_at"]));
    }

    [Fact]
    public void The_system_answers_with_a_character_for_each_app()
    {
        Assert.Equal([false], InstalledAppsPlugin.GetInstalledApps(["a"]).Values);

        OtherApps.Current = new Answering("10");
        Assert.Equal([true, false, false], InstalledAppsPlugin.GetInstalledApps(["a", "b", "c"]).Values);
    }

    [Fact]
    public void Only_web_and_mail_addresses_are_opened()
    {
        App.NetworkManager.ServerURL = "http://localhost:1";

        SharePlugin.SendEmail("A & B", "Play+win?", "https://x.test");
        foreach (var url in new[] { "/files/terms.html", "file:///etc/hosts", "rubbish", "" })
            SharePlugin.OpenURL(url);

        Assert.Equal(
        [
            "mailto:?subject=A%20%26%20B&body=Play%2Bwin%3F%0Ahttps%3A%2F%2Fx.test",
            "http://localhost:1/files/terms.html",
        ], host.Opened.Select(address => address.AbsoluteUri));
    }

    [Fact]
    public void What_no_program_takes_is_copied_and_the_player_is_told()
    {
        new SceneObject("Flyouts").Add<TZFlyoutManager>();

        SharePlugin.ShareTwitter("Level 12!", "https://x.test");
        Seconds(1);

        Assert.Equal("Level 12!\nhttps://x.test", host.Clipboard);
        Assert.StartsWith("Copied!", Stage.Scenes.Find<TZMessageFlyout>()!.Object.Find<Label>()!.Text);
    }

    [Fact]
    public void A_tester_hides_the_debug_tab_until_they_find_its_button_again()
    {
        var (tab, told) = (new SceneObject("Tab") { Tag = HideVLMDebug.TabTag }.Add<Group>(), "");
        var button = new SceneObject("Hide").Add<Button>();
        button.Object.Add(new HideVLMDebug { StrikeThrough = new("Mark", button.Object), Tell = text => told = text });

        button.Click();
        Assert.Equal((0, true), (tab.Alpha, told.Contains("hidden")));
        button.Object.IsOn = false;
        button.Object.IsOn = true;
        Assert.Equal((1, true), (tab.Alpha, told.Contains("visible")));
    }

    sealed class Answering(string installed) : IOtherApps
    {
        public string CheckInstalledApps(IReadOnlyList<string> packages) => installed;

        public void Open(string package, string referrer) => Assert.Fail(package);
    }
}
