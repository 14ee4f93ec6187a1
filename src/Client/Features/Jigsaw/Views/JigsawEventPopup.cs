/*
 * Shows a jigsaw, running or ended, and plays the arrival of newly collected pieces. Init stores
 * either the event or the ended record, and UpdateUI redraws from it, both then and whenever the
 * popup is enabled. For an event, ShowEvent covers the pieces not yet revealed and starts
 * AnimatePiecesReveal, which lifts the covers of the collected ones and reports them to the
 * manager. If the picture is then whole in a running event, OnClickContinue follows by itself: it
 * completes the puzzle, opens the chest and hands over to the popup with the finished picture.
 */
using System.Collections;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// Shows how far the jigsaw is. New pieces go into the picture while the player watches, and after the last one comes
/// the prize.
/// </summary>
public sealed class JigsawEventPopup : Popup
{
    /// <summary>
    /// RevealSeconds is both the time a cover takes to go and the pause after each batch, so one
    /// batch is done before the next begins.
    /// </summary>
    const float RevealSeconds = 0.5f, FadeSeconds = 1;
    const int ChestSize = 4;

    Ribbon themeText = null!;
    Label descriptionText = null!, progressText = null!;
    Countdown timer = null!;
    JigsawFrame frame = null!;
    ProgressBar progressBar = null!;
    JigsawProgressBarTreasureChest treasureChest = null!;
    CloseButton closeButton = null!;
    PushButton playButton = null!, continueGreenButton = null!, continueBlueButton = null!;
    SceneObject windowBackground = null!;

    /// <summary>
    /// Each Init sets one of these two and clears the other, and UpdateUI chooses by which is set.
    /// Before the first Init both are null and UpdateUI draws nothing.
    /// </summary>
    JigsawEventData? jigsawEventData;
    JigsawEndedProgress? jigsawEndedProgress;
    Action? closeCallback;
    Routine? reveal;
    /// <summary>
    /// Set by the first continue that gets through. The automatic one and the player's tap can both
    /// arrive, and the second must not complete the puzzle again.
    /// </summary>
    bool isLeaving;

    static JigsawManager? Manager => JigsawManager.Instance;

    public static JigsawEventPopup? Open() => TZWindowManager.Instance?.ShowUGUIMonolith<JigsawEventPopup>();

    public override void Build(Ui ui) => ui.Card(card =>
    {
        windowBackground = card.Place;
        card.Layout.Spacing = 22;
        card.Title(out themeText, "", "")
            .Close(out closeButton, Close)
            .Row(height: 56, content: row => row
                .Own("Subtitle", new(400, 56), subtitle => subtitle.Add(new Label(
                    Texts.Say("jigsaw_event_upper", "JIGSAW EVENT"), Theme.Skin.Heading with { Anchor = Side.Left })
                { Wraps = false }))
                .Spread()
                .Countdown(out timer));
        timer.Object.Size = new(270, 56);
        timer.Wording = JigsawEventCard.TimeText;
        timer.Ended += () => Manager?.EndUnfinished(open: this);
        frame = JigsawFrame.Add(card);
        AddBar(card.Put("Progress", 0, 116));
        card.Note(out descriptionText, "jigsaw_description",
            "Find the words with pieces on them to finish the picture!")
            .Push(out playButton, Tone.Primary, "play_upper", "PLAY", OnClickPlay, 600, 126, 58)
            .Push(out continueGreenButton, Tone.Primary, "continue_upper", "CONTINUE", OnClickContinue, 600, 126, 58)
            .Push(out continueBlueButton, Tone.Info, "continue_upper", "CONTINUE", Close, 600, 126, 58);
        continueGreenButton.Object.IsOn = continueBlueButton.Object.IsOn = false;
    });

    /// <summary>
    /// For the event already on view this returns early, which leaves a running reveal undisturbed
    /// and keeps the earlier callback.
    /// </summary>
    public void Init(JigsawEventData run, Action? closeCallback = null)
    {
        if (IsWorking && run == jigsawEventData)
            return; // the player is already looking at it

        jigsawEventData = run;
        jigsawEndedProgress = null;
        this.closeCallback = closeCallback;
        JigsawManager.JigsawDialogTrack("Jigsaw Event", Manager?.CurrentJigsawProgress?.RevealedPiecesCount ?? 0);
        UpdateUI();
    }

    public void Init(JigsawEndedProgress ended)
    {
        jigsawEventData = null;
        jigsawEndedProgress = ended;
        JigsawManager.JigsawDialogTrack("Jigsaw Event", ended.CollectedPieces.Count);
        UpdateUI();
    }

    public override void Close()
    {
        base.Close();
        closeCallback?.Invoke();
    }

    /// <summary>Updates everything, since pieces may have come while the popup waited for its turn.</summary>
    protected override void OnEnable() => UpdateUI();

    void AddBar(SceneObject place)
    {
        var track = new SceneObject("Track", place).Fill(14, 26, 100, 26);
        progressBar = track.Add(new ProgressBar { Tone = Tone.Primary });
        progressText = new SceneObject("Count", track).Fill()
            .Add(new Label("", TextStyles.Prize(42)) { Wraps = false });
        treasureChest = new(place);
    }

    void UpdateUI()
    {
        // A reveal still running holds the covers of the previous drawing, so it stops before new
        // ones are made. Its pieces have not been reported yet and are played again.
        reveal?.Stop();
        if (jigsawEndedProgress is { } ended)
        {
            // An ended jigsaw has no reveal to play, so its collected pieces are uncovered at
            // once.
            ShowPicture(ended, ended.TotalPieces, ended.CollectedPieces.Count, ended.CollectedPieces.Contains);
            timer.Left = () => TimeSpan.Zero;
            Offer(continueBlueButton, isHardLuck: !ended.Completed);
        }
        else if (jigsawEventData is { } run)
            ShowEvent(run, Manager?.CurrentJigsawProgress);
    }

    void ShowEvent(JigsawEventData run, JigsawProgress? progress)
    {
        // The numbers count collected pieces but the covers follow revealed ones. With 12 of 30
        // collected and 9 revealed, the bar says 12/30 and 21 covers lie on the picture, 3 of
        // which the reveal lifts.
        var covers = ShowPicture(
            run, run.TotalPieces, progress?.CollectedPiecesCount ?? 0, piece => progress?.IsRevealed(piece) == true);
        timer.Left = () => run.EndDateTime - JigsawManager.CurrentTime;
        // While the event runs, collecting every piece is enough, since the reveal is about to
        // play. After its end every piece must have been revealed.
        var isWhole = run.IsRunning() ? progress?.IsAllCollected == true : progress?.IsCompleted() == true;
        Offer(isWhole ? continueGreenButton : run.IsRunning() ? playButton : continueBlueButton,
            isHardLuck: !isWhole && !run.IsRunning());
        // This must come after Offer, which turns the close button on. The button stays hidden
        // while a prize in a running event waits, so the way on is through continue. Progress
        // cannot be null in the last test, because isWhole is true only with progress.
        closeButton.Object.IsOn = !isWhole || !run.IsRunning() || progress!.RewardCollected;
        if (isWhole)
            descriptionText.Text = Texts.Say("jigsaw_all_found", "You have found every piece!");
        // Init may draw before the popup is working. The reveal then waits for a later UpdateUI,
        // such as the one from OnEnable.
        if (!IsWorking || progress == null)
            return;

        if (run.IsRunning())
            treasureChest.AnimTreasureChestLoop();
        reveal = Run(AnimatePiecesReveal(run, progress, covers));
    }

    /// <returns>The covers of the missing pieces, by the numbers of the pieces.</returns>
    Dictionary<int, SceneObject> ShowPicture(JigsawRecord record, int total, int collected, Func<int, bool> isRevealed)
    {
        themeText.Text = JigsawRecord.Say(record.Theme).ToUpperInvariant();
        progressText.Text = $"{collected}/{total}";
        progressBar.Fill = total > 0 ? (float)collected / total : 0;
        frame.Show(record, total);
        return Enumerable.Range(1, JigsawPuzzleLayout.GetPuzzleLayout(total).Count())
            .Where(piece => !isRevealed(piece)).ToDictionary(piece => piece, frame.Cover);
    }

    /// <summary>
    /// Leaves one of the three buttons on. The description is replaced only for hard luck, and its
    /// sound waits until the popup is working, so drawing in advance stays silent.
    /// </summary>
    void Offer(PushButton wayOn, bool isHardLuck)
    {
        foreach (var button in new[] { playButton, continueGreenButton, continueBlueButton })
            button.Object.IsOn = button == wayOn;
        closeButton.Object.IsOn = true;
        frame.IsGrey = isHardLuck;
        if (!isHardLuck)
            return;

        descriptionText.Text = Texts.Say("jigsaw_hard_luck", "Hard Luck!\nNew Jigsaw Event will be back soon!");
        if (IsWorking)
            TZAudioController.Play("JigsawIncomplete");
    }

    IEnumerator AnimatePiecesReveal(JigsawEventData run, JigsawProgress progress, Dictionary<int, SceneObject> covers)
    {
        // The covers belong to unrevealed pieces, so those also collected are the new ones. The
        // array is fixed here: a piece collected during the animation is not among those reported.
        var pieces = covers.Keys.Where(progress.IsPieceCollected).ToArray();
        Stage.Dice.Shuffle(pieces);
        yield return Wait.Seconds(RevealSeconds);

        // More pieces go in larger batches, so the player does not wait too long: 5 pieces take 5
        // batches, and 12 take 6, or 3 seconds after the first pause.
        var together = pieces.Length switch { <= 5 => 1, < 20 => 2, _ => Stage.Dice.Next(3, 5) };
        // OrderBy is stable, so the shuffle survives among pieces of equal priority: corners come
        // first, then edges, then the inside, each group in random order.
        foreach (var batch in pieces.OrderBy(Priority).Chunk(together))
        {
            foreach (var piece in batch)
            {
                frame.Uncover(covers[piece], RevealSeconds);
                TZAudioController.Play("JigsawPieceReveal");
            }

            yield return Wait.Seconds(RevealSeconds);
        }

        if (progress == Manager?.CurrentJigsawProgress) // otherwise the next jigsaw has begun meanwhile
            Manager.JigsawPuzzleRevealed(pieces);
        // Tested after the animation, as the event may have ended or the reward been collected
        // meanwhile.
        if (run.IsRunning() && progress is { IsAllCollected: true, Completed: false, RewardCollected: false })
            yield return AutoCollectReward();

        int Priority(int piece) =>
            JigsawPuzzleLayout.ShapeOf(JigsawPuzzleLayout.GetPuzzlePieceLayoutType(piece, run.TotalPieces)).Priority;
    }

    IEnumerator AutoCollectReward()
    {
        yield return Wait.Seconds(0.75);
        OnClickContinue();
    }

    void OnClickContinue()
    {
        if (isLeaving || Manager is not { CurrentJigsawProgress: { } progress } manager)
            return;

        isLeaving = true;
        // With the prize already taken, or progress that belongs to another event, nothing is
        // completed and this popup only makes way.
        if (progress.Completed || progress.RewardCollected || progress.EventId != jigsawEventData!.EventId)
        {
            GoOn(withFanfare: false);
            return;
        }

        // The puzzle is completed before any animation, and the chest merely shows the rewards
        // that come back. GoOn later depends on the progress being marked as completed.
        var rewards = manager.CompletePuzzle(jigsawEventData);
        FadeAllButPicture();
        var chest = App.GetBehavior().MetaGameBehavior.ShowUGUIFlyOut<TZChestRevealPopup>(showNext: true);
        chest?.Init(rewards, GiftRewardSource.Jigsaw, ChestSize, rewardVideo: false, new()
        {
            IsPaid = true,
            StartingPos = new(326, -300),
            StartingScale = 0.32f,
            ShowBanner = false,
            CallbackOnCollect = () => JigsawManager.JigsawDialogTrack("Jigsaw Reward"),
            CallbackOnClaim = () => JigsawManager.JigsawDialogTrack("Jigsaw Claim"),
        });

        // While the chest is open, the popup with the finished picture takes the place of this one. So nothing else
        // shows when the chest closes.
        Object.Sequence().Wait(FadeSeconds).Call(() => GoOn(withFanfare: true));
    }

    /// <summary>
    /// The finished picture is opened before this popup closes. The popup may have been destroyed
    /// during the delay before this call, hence the check.
    /// </summary>
    void GoOn(bool withFanfare)
    {
        if (Manager?.CurrentJigsawProgress is { Completed: true })
            Manager.ShowEventCompletePopup(withFanfare);
        if (!IsDestroyed)
            Close();
    }

    /// <summary>
    /// The background's own painting is tinted away and its children fade one by one, so that the
    /// title and the picture, which are children too, stay visible for the change to the next
    /// popup.
    /// </summary>
    void FadeAllButPicture()
    {
        windowBackground.Get<Painting>()!.TintTo(SKColors.White.WithAlpha(0), FadeSeconds);
        foreach (var part in windowBackground.Children.Except([themeText.Object, frame.Object]))
            part.Fade(0, FadeSeconds);
    }

    /// <summary>
    /// If a normal game is already under way, closing the popup is enough to return to it.
    /// Otherwise the daily challenge is left before the game scene is loaded.
    /// </summary>
    void OnClickPlay()
    {
        Close();
        if (App.GetBehavior().GameplayBehavior.IsPlayingNormalGameplay)
            return;

        TZDailyChallengeManager.Instance?.Leave();
        App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Game);
    }
}
