/*
 * Switches one card between three faces: progress, complete and info. Setup reads the state from
 * Alphabet2Manager, picks progress or complete, and fills the words, the prize and the box; Show
 * does the switching. OnStart goes to Setup, or to the info face first if SetupWithInfo was
 * called, and GOT IT then leads to Setup. COLLECT completes the collection at once, and only
 * afterwards does a coroutine celebrate it and call Setup again.
 */
using System.Collections;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Alphabet.Alphabet2Manager;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>
/// Shows the collection and explains its rules. When the collection is complete, the player gets the prize here.
/// </summary>
public sealed class TZAlphabetCollectionPopup : Popup
{
    const float CelebrationSeconds = 2.5f;

    SceneObject progressWindow = null!, completeWindow = null!, infoWindow = null!, collection = null!;
    Ribbon title = null!;
    AlphabetWordRegion wordRegion = null!;
    TypeCase typeCase = null!;
    Label sliderLabel = null!;
    TweenCoinsText rewardAmount = null!;
    RoundButton infoButton = null!;
    PushButton collectButton = null!;
    bool startInfo;

    static Alphabet2Manager Letters => Alphabet2Manager.Instance!;

    /// <summary>
    /// The words and the prize are a face of their own, since progress and complete share them. The
    /// title starts empty because Show sets it. A tap beside the card works like the cross, except
    /// on the complete face, where it does nothing, so that a stray tap doesn't close the popup
    /// before the prize is collected.
    /// </summary>
    public override void Build(Ui ui) => ui.Card(card => infoButton = card
        .Title(out title, "", "")
        .Close(out var cross, Close, byTapBeside: false)
        .TapBeside(() => completeWindow.IsOn ? null : cross)
        .Face(out collection, face => face
            .Collection(out wordRegion)
            .Payout(out rewardAmount))
        .Face(out progressWindow, face => face
            .Own("Box", new(1, 1), place => typeCase = place.Add(new TypeCase { Pitch = new(124) }))
            .Note(out sliderLabel)
            .Primary(out _, "continue_upper", "CONTINUE", Close))
        .Face(out completeWindow, face => face
            .Primary(out collectButton, "collect_upper", "COLLECT", OnClick_Collect))
        .Face(out infoWindow, face => face
            .Row(ShowRarities, gap: 12)
            .Text(out _, "alphabet_info_tile", "Find a tile's word before it hops off the end.")
            .Text(out _, "alphabet_info_box", "Five tiles fill the box. Their letters spell your collection.")
            .Text(out _, "alphabet_info_prize", "Complete it to win the prize. Duplicates add coins to it!")
            .Primary(out _, "gotit_upper", "GOT IT", Setup))
        .Info(ShowInfoWindow));

    /// <summary>
    /// Has to be called before OnStart, the only place that reads the flag.
    /// </summary>
    public void SetupWithInfo() => startInfo = true;

    protected override void OnStart()
    {
        if (startInfo)
            ShowInfoWindow();
        else
            Setup();
    }

    /// <summary>Shows each rarity and the coins that a duplicate of it adds to the prize.</summary>
    static void ShowRarities(Flow row)
    {
        // The columns follow the values of the enum, so a new rarity gets one without a change
        // here, but it needs a picture, a name, a tone and a reward.
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            row.Column(width: 190, gap: 2, content: column =>
            {
                column.Art(out _, AlphabetTile.PictureOf(rarity), height: 160);
                column.Put("Rarity", 190, 44).Add(
                    new Label(AlphabetBoxItem.NameOf(rarity), new(30, Chip.ToneOf(rarity).Lip)) { Wraps = false });
                column.Row(gap: 4, height: 48, content: coins => coins
                    .Art(out _, "coin", height: 42)
                    .Heading(out _, "", $"+{GetRewardByRarity(rarity)}"));
            });
        }
    }

    /// <summary>
    /// Also runs after GOT IT and after the celebration, so it must set everything that depends on
    /// the collection and not rely on an earlier call.
    /// </summary>
    void Setup()
    {
        var isComplete = Letters.IsCurrentCollectionComplete;
        Show(isComplete ? completeWindow : progressWindow);
        wordRegion.Setup(Letters.GetCurrentCollection(), Letters.GetCurrentCollectionProgress);
        rewardAmount.Set(Letters.GetCurrentRewardAmount());
        typeCase.Show(Letters.GetCurrentCollectionBox);
        sliderLabel.Text = $"{Letters.GetCurrentCollectionBox.Count}/{TilesPerCollectionBox}";
        // Unlocks the button that OnClick_Collect has locked, but only if there is a prize to
        // collect.
        collectButton.IsInteractable = isComplete;
    }

    void ShowInfoWindow() => Show(infoWindow);

    /// <summary>
    /// `view` has to be one of the three windows; as each is compared with it, just one is on
    /// afterwards. The info button goes with the progress face alone, and the words with every face
    /// but info.
    /// </summary>
    void Show(SceneObject view)
    {
        progressWindow.IsOn = infoButton.Object.IsOn = view == progressWindow;
        completeWindow.IsOn = view == completeWindow;
        infoWindow.IsOn = view == infoWindow;
        collection.IsOn = view != infoWindow;
        title.Text = view == completeWindow
            ? Texts.Say("alphabet_complete_upper", "COMPLETE!")
            : Texts.Say("alphabet_upper", "ALPHABET");
    }

    void OnClick_Collect()
    {
        // Locked before the payment, so that a second tap can't collect again.
        collectButton.IsInteractable = false;
        // The argument is evaluated before the coroutine starts, so the collection is completed
        // whether or not the animation plays to its end.
        Run(PlayCelebrationAnimation(Letters.CompleteCurrentCollection()));
    }

    /// <summary>Lights up the words one by one under a rain of coins, and shows the payment.</summary>
    IEnumerator PlayCelebrationAnimation(decimal paid)
    {
        var rain = new SceneObject("Rain", wordRegion.Object) { Anchor = new(0.5f, 1), Y = -30 };
        // Emits for 2.5 - 0.6 = 1.9 seconds. With a life of 0.9, the last coins are gone at about
        // 2.8, shortly after the words are lit.
        rain.Add(new Particles("coin")
        {
            Rate = 36, Duration = CelebrationSeconds - 0.6f, Area = new(wordRegion.Object.Width - 80, 0), Life = 0.9f,
            Direction = 270, Speed = (40, 200), Gravity = new(0, -800), Size = (48, 72), Sizes = [0, 1, 1, 1, 1, 0],
            Spin = (-180, 180), Colours = [Palette.White],
        }).Play();
        TZAudioController.Play("EventWon");
        foreach (var (row, line) in wordRegion.Lines.Index())
        {
            foreach (var cell in line.Cells)
            {
                wordRegion.Glow(cell, Palette.Glow);
                cell.Object.Punch(0.22f, 0.3f);
                // Half of the time goes to the letters, in equal shares per word, so long words
                // light up faster. With 5 words of 5 letters, a letter gets 2.5 / 2 / 5 / 5 = 0.05
                // seconds.
                yield return Wait.Seconds(CelebrationSeconds / 2 / wordRegion.NumWords / line.NumLetters);
            }

            // The sounds are numbered from 1 to 5; from the sixth word on, the fifth is repeated.
            TZAudioController.Play($"WandLetter{Math.Min(row + 1, 5)}");
            // The other half of the time is spent on pauses after the words: 0.25 seconds each for
            // 5 words.
            yield return Wait.Seconds(CelebrationSeconds / 2 / wordRegion.NumWords);
        }

        yield return CoinGrid.Play(Object, paid, from: rewardAmount.Object);
        rain.Destroy();
        // Waits until the coins have been paid out, because the old words and the prize they fly
        // from have to stay in sight until then.
        Setup();
        collection.Grow(1, 0.35f, Ease.OutBack, from: 0.85f);
    }
}
