/*
 * Add builds the card while it is switched off, then turns it on; OnStart runs Present, which
 * brings in the picture, the letters and the sentence in turn. Meanwhile OnUpdate adds real time
 * to watched, which drives the ring, IsComplete and the closing at the end. The cross and the Back
 * key go through Leave, which may put a question first. All ways out lead to End, which sets
 * IsOver and fades the card away. IsOver says only that the card was closed, so IsComplete must be
 * read to know whether it was watched to the end.
 */
using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client.Features.Ads;

/// <summary>
/// An ad of our own: a poster in the orchard at dusk, over the whole window. The game's time stands still meanwhile, so
/// everything here moves in real time.
/// </summary>
public sealed class AdCard : Component, ITyped, IAwaited, IClosesOnRelaunch
{
    /// <summary>
    /// Above both the strip's ground and BannerView, which lies one above that ground, so the card
    /// covers the banner too.
    /// </summary>
    const int Order = BannerAdsCameraController.Order + 10;
    /// <summary>
    /// TileGap is a share of the tile's own size, not of the canvas.
    /// </summary>
    const float PictureHeight = 420, WordWidth = 780, LargestTile = 128, TileGap = 0.08f;
    /// <summary>
    /// TickSeconds is how long the finished ring stays before the card closes by itself.
    /// </summary>
    const float TickSeconds = 0.7f, FadeSeconds = 0.2f;

    readonly float seconds;
    readonly bool hasReward;
    readonly List<SceneObject> tiles = [];
    Artwork picture = null!;
    Label sentence = null!, more = null!;
    CountdownRing ring = null!;
    SceneObject? question;
    /// <summary>
    /// Real seconds that have counted so far. A card of 0 seconds never counts, so its IsComplete
    /// is true from the start.
    /// </summary>
    float watched;

    AdCard(float seconds, bool hasReward)
    {
        this.seconds = seconds;
        this.hasReward = hasReward;
    }

    /// <summary>Raised when the player taps the poster to know more.</summary>
    public event Action? Clicked;

    /// <summary>Whether the countdown has run out.</summary>
    public bool IsComplete => watched >= seconds;

    /// <summary>
    /// Turns true when the fade out begins, so the card can still be seen for FadeSeconds after
    /// that.
    /// </summary>
    public bool IsOver { get; private set; }

    SoundChannel Speaker => Stage.Sounds.Cover;

    /// <param name="seconds">0 for a card that stays until it is closed.</param>
    /// <param name="hasReward">
    /// Whether the card earns a reward. Then players who want to leave early are asked first.
    /// </param>
    public static AdCard Add(SceneObject parent, CardContent content, float seconds, bool hasReward)
    {
        // Switched on only after Build, because Present and OnUpdate use the picture, the tiles
        // and the ring that are made there.
        var place = new SceneObject("Ad", parent, active: false) { Size = parent.Stage.Screen.Canvas };
        place.Add(new Shaped(shape => place.Height = shape.Height));
        var card = place.Add(new AdCard(seconds, hasReward));
        card.Build(content);
        place.IsOn = true;
        return card;
    }

    public bool OnTyped(in InputEvent typed)
    {
        // Back does the same as the cross, so it can't get round the question about the reward.
        if (typed.Key == Key.Back)
            Leave();
        return true;
    }

    void ITyped.OnFocusLost()
    {
    }

    /// <summary>
    /// Removes the card at once, because a restart of the game stops the fade that would take it away.
    /// </summary>
    void IClosesOnRelaunch.CloseForRelaunch()
    {
        // End comes first so that IsOver is set before the object goes.
        End();
        Object.Destroy();
    }

    protected override void OnStart()
    {
        // Without an audio controller the comparison with true fails, and the card is mute.
        Speaker.IsMuted = TZAudioController.Instance?.IsSoundEnabled() != true;
        Run(Present());
    }

    protected override void OnUpdate()
    {
        // The countdown rests while the game is minimised or the question is open. It also stops
        // once the card is over, so a card left early can't become complete during its fade.
        if (seconds == 0 || IsOver || Stage.IsMinimised || question != null)
            return;

        // Comparing before and after limits the sound and the punch to the one frame that crosses
        // the end, for example from 4.99 to 5.01 of 5 seconds.
        var wasComplete = IsComplete;
        watched += Stage.Clock.RealDelta;
        ring.Show(seconds - watched, of: seconds);
        if (IsComplete && !wasComplete)
        {
            Speaker.Play("WordFound");
            ring.Object.Punch(by: 0.25f, seconds: 0.4f).InRealTime();
        }

        // A card of 5 seconds closes at 5.7. Leaving between 5 and 5.7 asks nothing, as the
        // countdown is already complete.
        if (watched >= seconds + TickSeconds)
            End();
    }

    void Build(CardContent content)
    {
        Object.Add(new Raised { Order = Order });
        Object.Add(new Group { Alpha = 0 });
        var orchard = CoverWindow(new SceneObject("Orchard", Object));
        // The sheet has no colour and is only there to take touches beside the poster.
        orchard.Add(new Sheet(default) { IsTouchable = true });
        orchard.Add(new Landscape { Scenery = Theme.Skin.Scenery ?? new(Season.Summer, Hour.Sunset) });
        orchard.Add(new Opaque());

        new Ui(new SceneObject("Poster", Object).Fill()).Card(card =>
        {
            card.Shine()
                .Title(out _, "", content.Heading)
                .Art(out picture, content.Picture, PictureHeight)
                .Own("Word", new(WordWidth, LargestTile + 16), word => LayTiles(word, content.Title))
                .Write(out sentence, "", content.Sentence, Theme.Skin.Body with { Size = 48 })
                .Note(out more, "", content.More);
            card.Place.Add(new Button()).Clicked += TellMore;
        });
        // These are the starting states for the entrance: Present grows the picture from nothing
        // and fades the sentence in. The extra text stays off until TellMore.
        picture.Object.Scale = default;
        sentence.Object.Add(new Group { Alpha = 0 });
        more.Object.IsOn = false;

        Corner("Cross", side: 0, size: 96).Add(new CloseButton { IsSilent = true }).Clicked += Leave;
        ring = Corner("Ring", side: 1, size: 120).Add(new CountdownRing());
        // Fills the ring before the first frame. With 0 seconds, Show skips its division, and the
        // ring is switched off below.
        ring.Show(seconds, of: seconds);
        ring.Object.IsOn = seconds > 0;

        // Side 0 is the upper left corner and 1 the upper right. The offset of 96 points inwards
        // on both.
        SceneObject Corner(string name, int side, float size) =>
            new(name, Object) { Anchor = new(side, 1), Position = new(side == 0 ? 96 : -96, -96), Size = new(size) };
    }

    /// <summary>Makes an object cover the whole window, with the banner's strip.</summary>
    static SceneObject CoverWindow(SceneObject thing)
    {
        // Runs as a Shaped step, so the size follows the window and the strips.
        thing.Add(new Shaped(_ =>
        {
            var view = thing.Stage.Screen.View;
            var (above, below) = thing.Stage.Screen.Strips;
            thing.Size = view;
            thing.Y = (above - below) / 2;
            // With a view 1800 high and a strip of 200 below, the object moves down by 100 and
            // grows by 1 + 200 / 1800, which makes it 2000 high. The width grows by the same
            // factor and reaches past the sides.
            thing.Scale = new(1 + (above + below) / view.Y);
        }));
        return thing;
    }

    void LayTiles(SceneObject word, string title)
    {
        // A step is a tile with its gap. Five letters would have 156 each, so the limit of 138.24
        // holds and tiles are 128 wide; ten letters get 78 each, and tiles of about 72.
        var step = Math.Min(LargestTile * (1 + TileGap), WordWidth / title.Length);
        // A space gets no tile but keeps its index, so a gap stays between the words.
        foreach (var (index, letter) in title.Index().Where(place => place.Item != ' '))
        {
            var tile = new SceneObject("Tile", word, active: false)
            {
                X = (index - (title.Length - 1) / 2f) * step,
                Size = new(step / (1 + TileGap)),
            };
            tile.Add(new Painting(
                (canvas, look, box) => AdArt.Letter(canvas, look, box, $"{letter}"), margin: 24, ("poster", letter)));
            tiles.Add(tile);
        }
    }

    /// <summary>
    /// Each yield waits for real time, since the game's clock stands still. Tiles drop in by the
    /// order in which LayTiles added them.
    /// </summary>
    IEnumerator Present()
    {
        // A card without a reward is short, so all must appear sooner.
        var pace = hasReward ? 1 : 0.5f;
        Object.Fade(1, FadeSeconds).InRealTime();
        yield return picture.Object.Grow(1, 0.5f * pace, Ease.OutBack).InRealTime();

        foreach (var (index, tile) in tiles.Index())
        {
            tile.IsOn = true;
            tile.MoveY(0, 0.4f, Ease.OutBounce, from: 150).InRealTime();
            tile.Turn(0, 0.4f, Ease.OutBack, from: index % 2 == 0 ? 14 : -14).InRealTime();
            // Goes through the takes of the sound in turn, counted from 1, and starts again after
            // the last.
            Speaker.Play("LetterSelect", take: 1 + index % Stage.Sounds.CountTakes("LetterSelect"));
            // Up to six letters come 0.2 seconds apart. Longer words share 1.2 seconds, so ten
            // letters come every 0.12; without a reward these times are halved.
            yield return Wait.RealSeconds(Math.Min(0.2f, 1.2f / tiles.Count) * pace);
        }

        yield return sentence.Object.Fade(1, 0.6f * pace).After(0.2f * pace).InRealTime();
        picture.Object.PunchRotation(by: 5, seconds: 0.9f).InRealTime();
    }

    /// <summary>
    /// The extra text is never switched off again, so Clicked is raised at most once for a card.
    /// </summary>
    void TellMore()
    {
        if (more.Object.IsOn)
            return;

        more.Object.IsOn = true;
        more.Object.Fade(1, 0.3f, from: 0).InRealTime();
        picture.Object.PunchRotation(by: 8, seconds: 0.5f).InRealTime();
        Speaker.Play("Plop");
        Clicked?.Invoke();
    }

    /// <summary>
    /// While the question is open, the cross and Back mean staying, so pressing twice doesn't lose
    /// the reward.
    /// </summary>
    void Leave()
    {
        if (question != null)
            WatchOn();
        else if (hasReward && !IsComplete)
            Ask();
        else
            End();
    }

    /// <summary>
    /// Setting the question is also what halts the countdown in OnUpdate.
    /// </summary>
    void Ask()
    {
        question = new SceneObject("Question", Object, active: false).Fill();
        CoverWindow(new SceneObject("Dim", question)).Add(new Sheet(Theme.Skin.Shadow.Opacity(0.8f))
        {
            IsTouchable = true,
        });
        new Ui(question).Card(width: 820, content: card => card
            .Title(out _, "card_leave_upper", "LEAVE EARLY?")
            .Text(out _, "card_leave", "The reward comes at the end of the video. Do you want to give it up?")
            .Primary(out _, "card_watch_on_upper", "KEEP WATCHING", WatchOn)
            .Quiet(out _, "card_give_up_upper", "LEAVE", End));
        question.IsOn = true;
        question.Fade(1, FadeSeconds, from: 0).InRealTime();
    }

    void WatchOn()
    {
        // Clearing the field lets the countdown go on from where it stopped.
        question?.Destroy();
        question = null;
    }

    /// <summary>
    /// Can be reached from the cross, the question, the countdown and a relaunch. The first call
    /// wins, so only one fade is started.
    /// </summary>
    void End()
    {
        if (IsOver)
            return;

        IsOver = true;
        // Keeps taps off the buttons while the card fades.
        Object.Get<Group>()!.ReceivesTouches = false;
        Object.Fade(0, FadeSeconds).InRealTime().Then(Object.Destroy);
    }

    /// <summary>A ring that empties around the number of seconds, and turns into a tick at the end.</summary>
    sealed class CountdownRing : Painting, IText
    {
        const int Steps = 240;

        string text = "";
        float left;

        public CountdownRing() => Margin = 24;

        public string Text
        {
            get => text;
            set => Change(ref text, value);
        }

        public void Show(float secondsLeft, float of)
        {
            // Rounds up to one of 240 steps, so the ring isn't empty before the time is. With 3.3
            // of 5 seconds left it shows 159 / 240 and the number 4.
            Change(ref left, secondsLeft > 0 ? MathF.Ceiling(secondsLeft / of * Steps) / Steps : 0);
            Text = secondsLeft > 0 ? $"{MathF.Ceiling(secondsLeft)}" : "";
        }

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            AdArt.Ring(canvas, look, box, left, text);
    }
}
