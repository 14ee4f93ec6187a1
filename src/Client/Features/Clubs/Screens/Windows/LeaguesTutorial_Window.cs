/*
 * Leads the player through the pages, lighting one object of the club screen for each and setting
 * a speech bubble beside it. OnStart shows the first page through AdvancePage; NEXT and the button
 * laid over the lit object both turn the page through OnBlockerClicked. AdvancePage stores the
 * object in lit, which decides through IsTab how the page can be left. Running out of pages, or of
 * the club screen's highlights, ends the tour through Skip.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// The tour of the player's own club, which lights one thing after another. Where it lights a tab, the player has to
/// press that to go on.
/// </summary>
public sealed class LeaguesTutorial_Window : Popup, IAboutMyClub
{
    const int StageOrder = 10;
    const float BubbleWidth = 860, BubbleGap = 60;

    Raised stage = null!;
    Engine.Button blockerButton = null!;
    SpeechBubble bubble = null!;
    Label pageNumber = null!;
    PushButton next = null!;
    SceneObject? lit, hand;
    /// <summary>
    /// Starts at -1 because AdvancePage counts up before it reads, so the first page has index 0.
    /// </summary>
    int currPageIndex = -1;

    /// <summary>
    /// The order must match the indexes of HighlightByIndex, since one number picks both the text
    /// and the lit object.
    /// </summary>
    static string[] Pages =>
    [
        Texts.Say("club_tour_sign", "This is your club. All the #currency_l that you win are points for it!"),
        Texts.Say("club_tour_race", "Fifteen clubs race for a week. The first two move up, the last four move down."),
        Texts.Say("club_tour_members", "Tap here to meet your team."),
        Texts.Say("club_tour_fund", "Coins in the fund raise your club's level, and make room for more members."),
        Texts.Say("club_tour_chat", "Tap here to talk to your club."),
        Texts.Say("club_tour_standings", "Tap here for the standings. When the week ends, all who scored win a prize!"),
    ];

    static UGUIMonolithTutorialHighlights? Highlights => LeaguesUIManager.Instance?.GetMyClubTutorialHighlights;

    bool IsTab => lit?.Get<LeaguesTabsUI>() != null;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        stage = ui.Window.Add(new Raised { Order = StageOrder });
        new SceneObject("Background", ui.Window).CoverScreen().Add(new TapBeside(() => IsTab ? null : blockerButton));

        var page = new SceneObject("Page", ui.Window).Fill();
        page.Add(new Raised { Order = StageOrder + 2 });
        blockerButton = new SceneObject("Lit", page).Add<Engine.Button>();
        blockerButton.Clicked += OnBlockerClicked;
        bubble = new SceneObject("Bubble", page) { Width = BubbleWidth }.Add<SpeechBubble>();

        var foot = new SceneObject("Foot", page) { Anchor = new(0.5f, 0), Y = 100, Size = new(BubbleWidth, 100) };
        new Flow(foot, isColumn: false)
            .Own("Number", new(150, 84), place => pageNumber = new SceneObject("Text", place.Plate(Tone.Info)).Fill()
                .Caption(Theme.Skin.Info.Label(40)))
            .Push(out next, Tone.Primary, "next_upper", "NEXT", OnBlockerClicked, width: 300, height: 100, textSize: 38)
            .Push(out var skip, Tone.Quiet, "skip_upper", "SKIP", Skip, width: 300, height: 100, textSize: 38);
        skip.Object.Add<EscapeKey>();
    }

    public void AdvancePage()
    {
        // Without this check, a click during the closing would light another object.
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        if (++currPageIndex >= Pages.Length || Highlights is not { } highlights)
        {
            Skip();
            return;
        }

        Stage.Input.HearOnce(); // a double click turns one page
        // IsTab reads lit, so lit must be set before the lines below. The callback captures the
        // local target and so stays with this page's object.
        var target = lit = highlights.HighlightByIndex(currPageIndex, stage);
        hand?.Destroy();
        // On a tab page NEXT disappears, which leaves pressing the tab or skipping.
        next.Object.IsOn = !IsTab;
        hand = IsTab ? PointingHand.Add(bubble.Object.Parent!, target, fromBelow: true) : null;
        bubble.Text = Pages[currPageIndex];
        pageNumber.Text = $"{currPageIndex + 1}/{Pages.Length}";
        bubble.Object.Height = bubble.NeededHeight;
        bubble.Object.Grow(1, 0.25f, Ease.OutBack, from: 0.8f);

        var blocker = blockerButton.Object;
        bubble.Object.KeepBeside(target, at =>
        {
            (blocker.Size, blocker.Position) = (target.Size, at);

            // The bubble stands above a tab, because the hand points at it from below, and above what reaches far down.
            var isAbove = IsTab || at.Y - target.Height / 2 < 0;
            // Half of both heights plus the gap separates the centres. A target 200 high at Y -100
            // reaches down to -200, so a bubble 300 high goes above it, at -100 + 250 + 60 = 210.
            bubble.Object.Y = at.Y + (isAbove ? 1 : -1) * ((target.Height + bubble.Object.Height) / 2 + BubbleGap);
            bubble.Target = at - bubble.Object.Position;
        });
    }

    public void Skip()
    {
        Highlights?.UnhighlightCurrent();
        Close();
    }

    protected override void OnStart() => AdvancePage();

    /// <summary>
    /// Puts the light out even if the window goes away without Skip.
    /// </summary>
    protected override void OnDisable() => Highlights?.UnhighlightCurrent();

    void OnBlockerClicked()
    {
        // The tab must open first, because AdvancePage replaces lit with the next page's object.
        lit?.Get<LeaguesTabsUI>()?.Open();
        AdvancePage();
    }
}
