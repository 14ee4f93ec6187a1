/*
 * Plays a level in a real session, then hides the banner and measures a refresh, and does the same
 * with the banner shown: the bytes it allocates and the frames it makes the screen draw, both held
 * to 0. Each state is confirmed first, so a banner that ignores its configuration throws a Failure
 * instead of giving figures for the wrong state.
 */
using Glyphora.Client.Features.Ads;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>The banner is checked every 90 frames. While nothing changes, that must cost nothing.</summary>
static class AdFigures
{
    public static void Measure(Figures figures)
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Give("level", 12);
        session.Start();
        new Solver(session).Play(0);

        var ads = AdsUIController.Instance!;
        var banner = AdsManager.Instance.BannerConfig;
        foreach (var isShown in new[] { false, true })
        {
            banner.Enabled = isShown;
            // Level 5 lies below the 12 given above, so Enabled alone decides what is shown.
            banner.UnlockLevel = 5;
            session.Pass(4);
            if (BannerAdsCameraController.Instance!.IsShowingBanner != isShown)
                throw new Failure("The banner doesn't follow its rules.");

            var name = $"The refresh of a {(isShown ? "shown" : "hidden")} banner";
            figures.Add($"{name} allocates", DrawingFigures.Allocated(ads.ShowOrHideBanner), most: 0, "bytes");
            // The empty action counts the frames drawn without a refresh, and subtracting them
            // leaves the refresh's own: 3 with it and 3 without make 0.
            figures.Add($"{name} adds", Pictures(ads.ShowOrHideBanner) - Pictures(() => { }), most: 0, "frames");
        }

        // No time passes, so nothing else has a reason to be drawn.
        int Pictures(Action refresh)
        {
            // Draws what is still pending, so that it isn't counted among the 60 frames below.
            session.Stage.Frame(0);
            var before = session.Stage.Screen.Drawn;
            for (var frame = 0; frame < 60; frame++)
            {
                refresh();
                session.Stage.Frame(0);
            }

            return session.Stage.Screen.Drawn - before;
        }
    }
}
