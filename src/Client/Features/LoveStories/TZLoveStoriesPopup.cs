/*
 * Runs the event's main popup around two pieces of state: the piece just won, and the reward
 * amount now on screen. Init may deliver a piece before or after the start, and UpdateUI then
 * redraws everything. With a piece, a heart flies in first and the buttons appear after its letter
 * opens; without one, they are set at once. Keeping a duplicate, drawing again and collecting each
 * change that state and go back through UpdateUI. Leaving for the store or the story list detaches
 * the handler first.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.LoveStories;

/// <summary>Shows the current story. If the player has won a piece, a heart flies in and opens its letter.</summary>
public sealed class TZLoveStoriesPopup : EventPopup
{
    const float HeartDistance = 1800, CountSeconds = 0.2f;

    LoveStoriesPuzzlePieceMap pieceMap = null!;
    Artwork rewardCoin = null!;
    Label rewardText = null!, note = null!;
    PushButton levelButton = null!, redrawButton = null!, collectButton = null!;
    RoundButton listButton = null!;
    CurrencyStatView balance = null!;
    SceneObject choices = null!, redrawWindow = null!;
    Routine? counting;
    WonPiece? won;
    /// <summary>
    /// -1 means that no amount is shown yet, so the next one appears directly instead of being
    /// counted up from the old number.
    /// </summary>
    int reward = -1;

    LoveStoriesEventHandler? Stories => Handler as LoveStoriesEventHandler;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "love_stories_upper", "LOVE STORIES", Tone.Alert)
            .Close(out _, Close)
            .Own("Story", new(PictureFrame.Size), place => pieceMap = LoveStoriesPuzzlePieceMap.Add(place))
            .Row(height: 104, gap: 12, content: row =>
            {
                row.Art(out rewardCoin, "coin", 96).Number(out rewardText, size: 76).Spread();
                AddTimer(row, out var timer);
                // The note has to change if the event runs out while the popup is open.
                timer.Ended += UpdateButtonWindows;
                row.Tool(out listButton, "Stories", "love/stories", ShowList);
            })
            .Face(out choices, face =>
            {
                face.Own("Note", new(0, 110), place => note = place.Add(new Label("", Theme.Skin.Body)));
                AddPlay(face, out levelButton);
                face.Primary(out collectButton, "collect_upper", "COLLECT", Collect)
                    .Row(row => row
                        .Push(out redrawButton, Tone.Price, "", "", DrawAgain, 400, 138, picture: "coin")
                        .Push(out _, Tone.Primary, "love_stories_thanks_upper", "THANKS", Accept, 350, 138, 56));
            });
        listButton.Object.Size = new(104);
        redrawButton.Object.Name = "Redraw";
        // The row that holds both REDRAW and THANKS, so that one switch shows or hides the whole
        // choice.
        redrawWindow = redrawButton.Object.Parent!;
        balance = CurrencyStatView.AddOnTop(ui.Window, Currency.Coins);
        UpdateButtonWindows();
    });

    public void Init(WonPiece piece)
    {
        won = piece;
        // Before the start it is enough to store the piece, because OnStart draws it.
        if (IsWorking)
            UpdateUI();
    }

    protected override void OnStart() => UpdateUI();

    void UpdateUI()
    {
        if (Stories is not { } stories)
            return;

        redrawButton.Text =
            string.Format(Texts.Say("love_stories_redraw_upper", "{0} REDRAW"), stories.Econ.RedrawCost);
        // The won piece is shown as it was before. Won for the first time, its count is 1 and its
        // letter is still sealed; a duplicate has at least 2 and stays open. Without a story, all
        // letters are sealed.
        pieceMap.SetUpExcept(LoveStoriesPuzzleAssetsConfig.GetPuzzleAsset(stories.Story?.ID), stories.Story, won?.ID);
        // Two counts running at once would both raise the same number.
        counting?.Stop();
        counting = Run(UpdateRewardText(stories));
        if (won == null)
            UpdateButtonWindows();
        else
            Run(BringHeart(won));
    }

    void UpdateButtonWindows()
    {
        // Just one of collect, redraw and play is shown. A complete story comes first, even if the
        // last piece was a duplicate.
        var isComplete = Stories?.IsPuzzleCompleted() == true;
        collectButton.Object.IsOn = isComplete;
        redrawWindow.IsOn = balance.Object.IsOn = !isComplete && won is { IsDuplicate: true };
        levelButton.Object.IsOn = !isComplete && !redrawWindow.IsOn;
        note.Text = isComplete ? Texts.Say("love_stories_told", "And they lived happily ever after.")
            : redrawWindow.IsOn ? string.Format(
                Texts.Say("love_stories_duplicate",
                    "This letter is open already. Keep it for {0} more coins, or draw again."),
                Stories!.Econ.DuplicateRewardIncrement)
            : Stories is { IsEventExpired: true } ? Over
            : Texts.Say(
                "love_stories_rules", "Wrong words break hearts. Finish a level with one left to open a letter!");
    }

    IEnumerator BringHeart(WonPiece piece)
    {
        // Hides and locks the choices during the flight, so the player can't act on a piece that
        // hasn't been revealed.
        var buttons = choices.GetOrAdd<Group>();
        buttons.Alpha = 0;
        buttons.ReceivesTouches = false;
        // A random angle within a quarter turn puts the start on an arc of radius 1800, from (0,
        // 1800) towards (1800, 0).
        var (x, y) = MathF.SinCos(Stage.Dice.NextSingle() * MathF.PI / 2);
        var heart = new SceneObject("Heart", Object) { Size = new(190), Position = new Vector2(x, y) * HeartDistance };
        heart.Add(new Artwork { Name = LoveArt.Heart });
        heart.Turn(0, 0.9f, Ease.OutBack, from: -70);
        yield return heart.Fly(pieceMap.GetPieceTransform(piece.ID), 0.6f, Ease.InOutCirc);
        yield return heart.Punch(0.2f, 0.3f);

        TZAudioController.Play(piece.IsDuplicate ? "Plop" : "LetterOpens");
        heart.Grow(2, 0.5f);
        heart.Fade(0, 0.5f, Ease.OutQuad).Then(heart.Destroy);
        pieceMap.Show(piece);
        // The buttons are switched while they are still transparent, so the player sees only the
        // right set fade in.
        UpdateButtonWindows();
        buttons.ReceivesTouches = true;
        choices.Fade(1, 0.25f);
    }

    /// <summary>
    /// Counts the reward up, never down. The coins for a duplicate are added when the player has decided to keep it.
    /// </summary>
    IEnumerator UpdateRewardText(LoveStoriesEventHandler stories)
    {
        // If the total is 30 and a duplicate adds 5, the count stops at 25 while the choice is
        // open. After THANKS it climbs to 30 in five steps of 0.2 s.
        var isOpen = won is { IsDuplicate: true } && !stories.IsPuzzleCompleted();
        var target = stories.GetCurrentRewardAmount() - (isOpen ? stories.Econ.DuplicateRewardIncrement : 0);
        if (reward == -1)
            rewardText.Text = $"{reward = target}";
        while (reward < target)
        {
            rewardText.Object.Grow(1.2f, CountSeconds);
            rewardCoin.Object.Punch(0.15f, CountSeconds);
            yield return Wait.Seconds(CountSeconds);
            rewardText.Text = $"{++reward}";
        }

        rewardText.Object.Grow(1, CountSeconds);
    }

    void Accept()
    {
        // Without a won piece, the held-back coins count towards the target and the play button
        // returns.
        won = null;
        UpdateUI();
    }

    void DrawAgain()
    {
        if (Stories is not { } stories || won is not { } duplicate)
            return;

        if (CurrencyController.GetBalance() < stories.Econ.RedrawCost)
        {
            // This clears the handler, so the code below relies on the local variable. Closing the
            // store brings the popup back with the same duplicate, and the choice is still open.
            MakeRoom();
            // LoveStoriesFeature checks for this purchase point when the store closes, and then
            // offers a video for coins.
            var store = TZStoreProxy.Open(
                TrackerPurchasePoints.Love_Stories_OOC, outOfCredits: true, () => stories.ShowPieceGetPopup(duplicate));
            store?.IsAwaited = true;
            return;
        }

        won = stories.Redraw(duplicate.ID);
        UpdateUI();
    }

    void Collect()
    {
        // Locked until the next story is shown, so a second tap can't collect while the coins are
        // flying.
        collectButton.IsInteractable = false;
        if (Stories is not { } stories || stories.CollectReward() is not { } coins)
        {
            Close();
            return;
        }

        // A count still running would overwrite the final amount.
        counting?.Stop();
        rewardText.Text = $"{coins}";
        GridCoinCollectAnimationInstantiator.On(Object).DisableWhenComplete = true;
        CoinGrid.Play(Object, coins, from: rewardCoin.Object, then: () =>
        {
            if (stories.HasCollectedAllRewards())
                return; // the last picture stays on the screen

            if (stories.IsEventExpired)
            {
                Close();
                return;
            }

            // The next story may start with a smaller reward, which the count alone would never
            // show, as it only goes up.
            reward = -1;
            won = null;
            collectButton.IsInteractable = true;
            UpdateUI();
            pieceMap.Object.Parent!.Grow(1, 0.4f, Ease.OutBack, from: 0.85f);
            TZAudioController.Play("PageTurn");
        });
    }

    void ShowList()
    {
        // Read before MakeRoom, after which Stories is null.
        var stories = Stories;
        MakeRoom();
        stories?.OpenStoryList();
    }

    /// <summary>Closes the popup without telling the event, because the player will come back to it.</summary>
    void MakeRoom()
    {
        // Must come before Close, which would otherwise still find the event's handler.
        Handler = null;
        Close();
    }
}
