/*
 * Keeps one row for each ChallengeType and refills them from the controller's open tasks through
 * SetupUI, which runs on enabling, after a celebration and after a share. A tap on a collect
 * button completes the goal at once, then Celebrate plays the stamp and the coins before the row
 * shows its next state. Meanwhile the type stays in celebrated, which keeps SetupUI away from that
 * row. The other buttons go through OnActionPressed, which first needs a connection and then
 * shares, invites or asks the server for the daily challenge.
 */
using System.Collections;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Invitations;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Goals;

/// <summary>Shows the goals as a list on a wooden board.</summary>
public sealed class TZChallengeWindow : Popup
{
    /// <summary>
    /// Both the list's padding and the painted sheet of paper are measured from these, so the rows
    /// stay on the paper when they change.
    /// </summary>
    const float Rim = 22, Head = 54;

    readonly Dictionary<ChallengeType, TZChallengeProgressDisplay> progressDisplays = [];

    /// <summary>The goals that have just been collected. Their rows show that before they go on.</summary>
    readonly HashSet<ChallengeType> celebrated = [];

    Label checkLaterMessage = null!;
    /// <summary>
    /// True from the request for the daily challenge until its answer, so that a second tap can't
    /// send another.
    /// </summary>
    bool inRequest;

    /// <summary>
    /// The window relies on a controller being there. Without one, the first use of this would
    /// throw.
    /// </summary>
    static TZChallengeController Goals => TZChallengeController.Instance!;

    /// <summary>Whether there is a daily challenge now that the player hasn't finished.</summary>
    static bool IsChallengeWaiting => TZDailyChallengeManager.FeatureAvailable &&
        TZDailyChallengeManager.Instance is { PlayingChallenge: false } daily && !daily.ChallengeOfNow().Done;

    public override void Build(Ui ui) => ui.Card(width: 980, content: card => card
        .Title(out _, "goals_upper", "GOALS")
        .Close(out _, Close)
        .Column(BuildList, gap: 0)
        .Note(out checkLaterMessage, "goals_check_later", "Check back later for more goals!"));

    protected override void OnEnable() => SetupUI();

    void BuildList(Flow list)
    {
        list.Layout.Padding = new(Rim + 24, Head + 36, Rim + 24, Rim + 14);
        list.Place.Add(new Painting(PaintBoard, margin: 40, state: "goals' board"));
        // Rows stand in the order of the enum's numeric values. Closed goals get a row too, which
        // Init hides, so a goal that opens later needs no new layout.
        foreach (var type in Enum.GetValues<ChallengeType>())
        {
            var row = progressDisplays[type] = new(list.Put($"{type}", 0, TZChallengeProgressDisplay.Height), type);
            row.CollectButton.Clicked += () => OnClickCollect(type);
            row.ChallengeButton.AskForNetwork(connected => OnActionPressed(type, connected));
        }
    }

    void SetupUI()
    {
        // There may be only one open task for a type, since ToDictionary throws on a second.
        var open = Goals.OpenTasks.ToDictionary(task => task.Subject);
        // A type without an open task yields null here, which hides its row.
        foreach (var (type, row) in progressDisplays.Where(each => !celebrated.Contains(each.Key)))
            row.Init(open.GetValueOrDefault(type), Goals.RewardOf(type), ActionOf(type));
        // The note shows if at least one goal without an open task is of a kind that can come
        // back.
        checkLaterMessage.Object.IsOn = progressDisplays.Keys.Except(open.Keys).Any(Goals.ComesAndGoes);
    }

    /// <summary>The text of the button that helps to reach the goal; null for no button.</summary>
    static string? ActionOf(ChallengeType type) => type switch
    {
        ChallengeType.DailyChallenge when IsChallengeWaiting => Texts.Say("play_upper", "PLAY"),
        ChallengeType.TwitterPost => Texts.Say("share_upper", "SHARE"),
        ChallengeType.FriendInvite => Texts.Say("invite_upper", "INVITE"),
        _ => null,
    };

    void OnClickCollect(ChallengeType type)
    {
        // Read before the goal is completed, because afterwards the goal may have gone on to a
        // target with another reward.
        var reward = Goals.RewardOf(type);
        // The first check ignores taps on a row that is still celebrating. The second completes
        // the goal, and if it refuses, nothing is shown.
        if (celebrated.Contains(type) || !Goals.TryCompleteChallenge(type))
            return;

        celebrated.Add(type);
        // The balance is taken right after the completion, so it includes this reward. With a
        // reward of 50 and a balance of 250, the coins count from 200 to 250.
        Run(Celebrate(type, reward, CurrencyController.OpenBalance));
    }

    /// <param name="balance">The player's coins with this reward. Another goal may be collected meanwhile.</param>
    IEnumerator Celebrate(ChallengeType type, int reward, decimal balance)
    {
        var row = progressDisplays[type];
        yield return row.Stamp();
        var coins = GridCoinCollectAnimationInstantiator.On(Object);
        coins.SetCoinStartPosition(row.CollectButton.Object);
        yield return coins.Play(balance - reward, balance);
        // Must come before SetupUI, which would otherwise skip this row and leave the stamp on it.
        // RollIn comes last, so that it moves the new target and not the old one.
        celebrated.Remove(type);
        SetupUI();
        row.RollIn();
    }

    void OnActionPressed(ChallengeType type, bool connected)
    {
        // The last branch serves the daily challenge alone, as ActionOf gives a button only to the
        // three types handled here. Another type with a button needs its own branch.
        if (!connected)
            ShowInternetConnection();
        else if (type == ChallengeType.TwitterPost)
            OnTwitterButtonPressed();
        else if (type == ChallengeType.FriendInvite)
            OnShareButtonPressed();
        else
            OnDailyChallengePressed();
    }

    void OnDailyChallengePressed()
    {
        // Checks again whether a challenge waits, because the button shows what was true when the
        // rows were last filled.
        if (inRequest || !IsChallengeWaiting || TZDailyChallengeManager.Instance is not { } daily)
            return;

        var button = progressDisplays[ChallengeType.DailyChallenge].ChallengeButton.Get<UGUINetworkedButton>()!;
        button.WaitingStatus(inRequest = true);
        daily.RequestServerUpdate(_ =>
        {
            // Comes before the early returns, so that each answer frees the button, whatever
            // happens next.
            button.WaitingStatus(inRequest = false);
            if (!Sight.Reaches(Object))
                return;

            if (!daily.IsDataReady) // an earlier answer is enough
            {
                ShowInternetConnection();
                return;
            }

            TZWindowManager.Instance?.ShowUGUIMonolith<TZDailyChallengeV2Popup>();
            Close();
        });
    }

    void OnTwitterButtonPressed()
    {
        var text = Texts.Say("goals_post", "I'm playing #game-name. How many words can you find?");
        SharePlugin.ShareTwitter(text, App.Configuration.GameConfig.TwitterInviteURL);
        TrackingComponent.LeaveFor(AppPauseIntent.Twitter);
        // The goal is told as soon as the share has been handed over, without waiting for an
        // outcome. SetupUI then shows the new count.
        Goals.OnTweetSent();
        SetupUI();
    }

    void OnShareButtonPressed()
    {
        TZInviteManager.ShowInvitePopup(TZInviteStatus.INVITE);
        Close();
    }

    void ShowInternetConnection()
    {
        // The message takes this window's place. Its first callback opens the list again and
        // returns whether a window came up; the second has nothing to do.
        TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true).SetupInternetRequired(
            [() => TZWindowManager.Instance?.ShowUGUIMonolith<TZChallengeWindow>() != null, null]);
        Close();
    }

    static void PaintBoard(SKCanvas canvas, Look look, SKRect box)
    {
        // Paints from back to front: the board, the paper, then the clip. A drop without blur
        // makes a hard edge below a shape, which gives it thickness, while the blurred one is its
        // shadow.
        var skin = look.Skin;
        using var board = Shapes.Rounded(box, 30);
        canvas.DropShadow(board, skin.Shadow.Opacity(0.35f), drop: 10, blur: 22);
        canvas.DropShadow(board, skin.Wood.Lip, drop: 9, blur: 0);
        Surfaces.WoodBoard(canvas, look, board);
        canvas.Fill(board, skin.Wood.Lip.Opacity(0.3f));

        using var sheet = Shapes.Rounded(box.Shrunk(Rim) with { Top = box.Top + Head }, 8);
        canvas.DropShadow(sheet, skin.Shadow.Opacity(0.45f), drop: 5, blur: 8);
        canvas.Fill(sheet, Gradient.Down(box, Palette.White, skin.Paper.Top));

        using var jaw = Shapes.Rounded(BoxAround(box.At(0.5f, 0).Moved(0, Head), 280, 54), 16);
        using var bow = Shapes.Circle(box.At(0.5f, 0).Moved(0, 24), 40);
        // Joined into one shape, so that the jaw and the bow share one shadow and one coat of
        // enamel, without a seam. The hole isn't cut out but painted on top in the wood's colour.
        using var clip = Shapes.Union([jaw, bow]);
        using var hole = Shapes.Circle(box.At(0.5f, 0).Moved(0, 18), 14);
        canvas.DropShadow(clip, skin.Shadow.Opacity(0.4f), drop: 9, blur: 10);
        canvas.DropShadow(clip, skin.Price.Lip, drop: 6, blur: 0);
        Surfaces.Enamel(canvas, skin.Price, clip);
        canvas.Fill(hole, skin.Wood.Lip);
    }
}
