/*
 * Checks the timing of the start, the choice of the product by its name and the testers' clock.
 * The first test boots the stage and counts frames, with an Ear that notes when a message arrives.
 * The others call static methods of WordApp and DateTimeCheat, and the clock's shift has to
 * outlast a restart through the settings.
 */
namespace Glyphora.Client.Tests;

public class AppTests : GameFixture
{
    /// <summary>Notes in which frame each message of the start comes.</summary>
    sealed class Ear : Component
    {
        public int DeferredReady;

        protected override void OnCreate() =>
            NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnDeferredReady);

        /// <summary>
        /// Called through the notification centre, which is given just the component and the
        /// notification, so the name has to stay as it is.
        /// </summary>
        void OnDeferredReady() => DeferredReady = Stage.Clock.Frame;
    }

    [Fact]
    public void The_start_keeps_its_order_and_its_waits()
    {
        Boot.Start(Stage);
        // The ear hangs in the lasting scene, so a change of scene can't take it away before the
        // message comes.
        var ear = new SceneObject("Ear", Stage.Scenes.Lasting.Ground).Add<Ear>();
        var popups = 0;
        WordApp.DeferredGameUIReadyEvent += () => popups++;

        Until(() => Stage.Scenes.Find("Bootstrap") != null);
        var start = Stage.Clock.Frame;
        // The components are ready in the 15th frame after Bootstrap appears, not in the 14th. The
        // deferred message follows in the 39th, which is 24 frames later.
        Frames(14);
        Assert.False(App.HasAppComponentsFinishedLoading);
        Frames(1);
        Assert.True(App.HasAppComponentsFinishedLoading);

        Seconds(2);
        Assert.Equal(start + 39, ear.DeferredReady);
        Assert.True(WordApp.DeferredEventHasFired);
        Assert.Equal(1, popups);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Case counts, a line break at the end is not forgiven and digits are not read as an enum
    /// value, though Enum.Parse would accept the last two kinds. What doesn't match becomes
    /// Glyphora.
    /// </summary>
    [Theory]
    [InlineData("Glyphora", GameNames.Glyphora)]
    [InlineData("Nimbrel", GameNames.Nimbrel)]
    [InlineData("nimbrel", GameNames.Glyphora)]
    [InlineData("Nimbrel\n", GameNames.Glyphora)]
    [InlineData("21", GameNames.Glyphora)]
    public void The_products_name_must_be_exact(string text, GameNames product) =>
        Assert.Equal(product, WordApp.GetGameEnum(text));

    [Fact]
    public void Testers_travel_in_time_and_nobody_else()
    {
        DateTimeCheat.AddDays(1, postNotification: false);
        Assert.Equal(Today.Now.DateTime, DateTimeCheat.Now);

        // The shift was already stored above but had no effect. It applies as soon as the device
        // belongs to the company.
        CompanyDevices.Instance.CompanyDevice = true;
        var tomorrow = Today.Now.DateTime.AddDays(1);
        Assert.Equal(
            [tomorrow, tomorrow, tomorrow], [DateTimeCheat.Now, DateTimeCheat.UtcNow, DateTimeCheat.ServerNow]);
        Assert.Equal(tomorrow.Date, DateTimeCheat.Today);

        Stage.Settings.Save();
        Restart();
        // One day is 24 * 60 * 60 = 86400 seconds.
        Assert.Equal(86400, DateTimeCheat.AdjustedSeconds);
        DateTimeCheat.ResetDate();
        Assert.False(Stage.Settings.HasKey("DebugTimeDateCheat"));
    }
}
