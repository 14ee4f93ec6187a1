using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// The wheel of letters. Its places are numbered counterclockwise from the top. A method that takes a letter takes the
/// number of its place.
/// </summary>
public sealed class Pan : MonoSingleton<Pan>, IPress, IDrag
{
    const float Tilt = 10, PlateMargin = 30;

    /// <summary>After this many taps without a swipe, the player is told how to play.</summary>
    const int TapsUntilTold = 3;

    /// <summary>The letters in the order of the level, wherever they stand on the wheel.</summary>
    readonly List<LetterTile> tiles = [];
    int[] order = [];
    bool isShuffling;
    int taps;

    public Pan(SceneObject place)
    {
        var plate = new SceneObject("Plate", place).Fill(PlateMargin, PlateMargin, PlateMargin, PlateMargin);
        plate.Add(new Painting((canvas, look, box) =>
            LetterWheel.Plate(canvas, look, box.Centre, box.Width / 2), margin: 60, state: "plate"));
        Line = new SceneObject("Line", place).Add(new LineDrawer(this));
        Letters = new SceneObject("Letters", place);
        Group = place.Add(new Group { Alpha = 0, ReceivesTouches = false, FadesAsOne = true });
    }

    public LineDrawer Line { get; }

    /// <summary>The letters stand around this object, which grows with the wheel.</summary>
    public SceneObject Letters { get; }

    public Group Group { get; }

    public int NumberOfLetters => tiles.Count;

    public static bool AllowLetterRotations => App.Game != GameNames.Ushermoor;

    static bool IsPlayingDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    static GameplayBehavior Behavior => App.GetBehavior().GameplayBehavior;

    /// <summary>Puts the letters of a level on the wheel.</summary>
    public void Load(GameLevel level)
    {
        foreach (var tile in tiles)
            tile.Object.DestroyNow();
        tiles.Clear();

        var letters = LettersOf(level);
        var scale = Behavior.SetWordTileScale(letters.Length);
        foreach (var letter in letters)
        {
            var place = new SceneObject(letter, Letters) { Rotation = DrawTilt() };
            tiles.Add(place.Add(new LetterTile(place, letter, scale)));
        }

        order = FirstOrder(level, letters);
        for (var place = 0; place < order.Length; place++)
            tiles[order[place]].Object.Position = PlaceAt(place);
        AllowLetters();
    }

    /// <summary>Shows the wheel and lets it take touches, because the level is ready.</summary>
    public void EnablePan()
    {
        Group.ReceivesTouches = true;
        Object.Fade(1, 0.2f);
        if (App.Player.Level > 1)
            Object.Grow(1, 0.5f, Ease.OutBack, from: 0.95f); // large at once: the player may swipe already
    }

    public string GetLetter(int place) => tiles[order[place]].Letter;

    /// <summary>The position of a letter on the canvas, in design units.</summary>
    public Vector2 GetLetterPosition(int place) => Letters.AtWorld(PlaceAt(place));

    /// <returns>The place of the letter under a point of the canvas, or -1.</returns>
    public int GetPlaceAt(Vector2 point) => Array.FindIndex(order, tile => tiles[tile].Covers(point));

    public void HighlightLetter(int place, bool isLit) => tiles[order[place]].SetHighlight(isLit);

    public void UnhighlightAllLetters() => tiles.ForEach(tile => tile.SetHighlight(false));

    /// <summary>Lets the letters gather in the middle and fly to other places.</summary>
    public void Shuffle()
    {
        if (isShuffling || tiles.Count < 2 || TZFTUXManager.Instance.IsShowing)
            return;

        order = WheelOrder.Shuffled(order, Stage.Dice);
        Run(GatherAndScatter());

        TZAudioController.Play(ButtonClip.Default);
        TZAudioController.Play(GeneralClip.ShuffleWords);
        Line.ClearLine();
        if (!IsPlayingDailyChallenge)
            MainController.Instance?.ShufflesUsed += 1;
        Bus.Post(null, Notifications.OnPointerDown);
    }

    public void OnPress(Pointer pointer) => Line.DoPointerDown(pointer.At);

    public void OnRelease(Pointer pointer)
    {
        if (pointer.IsCancelled)
        {
            Line.ClearLine();
            return;
        }

        var isSolved = MainController.Instance?.IsGameComplete == true ||
            WordRegion.Instance?.IsLevelCompletionFlowInProgress == true;
        taps = pointer.IsDragging || isSolved ? 0 : taps + 1;
        if (taps == TapsUntilTold)
        {
            taps = 0;
            TZGameplayMessage.Instance?.ShowMessage(
                Texts.Say("gameplay_message_swipe_letters", "Swipe the Letters"), 3.5f);
        }

        Line.EndDrag();
    }

    public void OnDragBegin(Pointer pointer) => Line.BeginDrag();

    public void OnDrag(Pointer pointer) => Line.DoDrag(pointer.At);

    /// <summary>
    /// The points that a finger has to pass to spell a word, or null when the wheel doesn't have its letters.
    /// </summary>
    public IEnumerable<Vector2>? GetWayOf(string word)
    {
        var places = new List<int>();
        foreach (var letter in word)
        {
            var place = Enumerable.Range(0, order.Length)
                .FirstOrDefault(place => !places.Contains(place) && GetLetter(place) == letter.ToString(), -1);
            if (place < 0)
                return null;
            places.Add(place);
        }

        return places.SelectMany((place, i) => i > 0 && AreApart(place, places[i - 1])
            ? [Between(places[i - 1], place), GetLetterPosition(place)]
            : (Vector2[])[GetLetterPosition(place)]);

        bool AreApart(int one, int other) => Math.Abs(one - other) is > 1 and var steps && steps < order.Length - 1;

        // A point near the middle, so that the finger touches no letter on the way.
        Vector2 Between(int one, int other) => Letters.AtWorld((PlaceAt(one) + PlaceAt(other)) / 4);
    }

    protected override void OnStart()
    {
        if (WordRegion.Instance is not { } board)
            return;

        board.OnWordFound.Add(_ => AllowLetters());
        board.OnBeforeLevelComplete.Add(_ => Letters.Fade(0, 0.5f));
    }

    protected override void OnSizeChanged() =>
        Letters.Scale = new(Object.Height / Behavior.GetLetterTileContainerScale);

    static string[] LettersOf(GameLevel level)
    {
        var letters = WordText.Split(level.GetPanLetters().Trim().ToUpperInvariant());
        return letters.Length > 1
            ? letters
            : [.. level.Word.Trim().ToUpperInvariant().Select(letter => letter.ToString())];
    }

    static int[] FirstOrder(GameLevel level, string[] letters)
    {
        var playerLevel = LevelContext.Current.PlayerLevel;
        if (TZFTUXManager.Instance.IsDue)
            return KLVDataParser.Instance.GetIndexesForTutorialLevel(playerLevel, letters.Length, letters);
        if (playerLevel <= App.GetGameEcon().FinalForcedLetterLayoutLevel && !IsPlayingDailyChallenge)
            return WheelOrder.Reading(letters, WordText.Split(level.Answers.ToUpperInvariant()));
        return WheelOrder.Seeded(letters.Length, Prefs.CurrentLevel);
    }

    Vector2 PlaceAt(int place)
    {
        var radius = Behavior.GetWordPanRadius(0);
        var ellipse = Behavior.GetPanElipseAdjustment;
        var (sin, cos) = MathF.SinCos(MathF.PI / 2 + place * MathF.Tau / tiles.Count);
        return new(ellipse * cos * radius, sin / ellipse * radius);
    }

    /// <summary>Allows all letters or, until the first word of the tutorial is found, only certain ones.</summary>
    void AllowLetters() => Line.Allow(KLVDataParser.Instance.GetAllowedLetters(
        MainController.Instance is { HasFoundWords: true } ? int.MaxValue : LevelContext.Current.PlayerLevel,
        tiles.Count, [.. tiles.Select(tile => tile.Letter)], order));

    IEnumerator GatherAndScatter()
    {
        isShuffling = true;
        var last = default(Tween);
        foreach (var tile in tiles)
        {
            var seconds = Draw(0.12f, 0.2f);
            tile.Object.Turn(Stage.Dice.Next(-720, 720), seconds, Ease.InQuad);
            last = tile.Object.Move(new(Draw(-15, 15), Draw(-15, 15)), seconds, Ease.InQuad);
        }

        yield return last;
        for (var i = 0; i < tiles.Count; i++)
        {
            var seconds = Draw(0.12f, 0.2f) + Draw(0, 0.2f);
            var tile = tiles[i].Object;
            tile.Turn(DrawTilt(), seconds, Ease.OutQuad);
            last = tile.Move(PlaceAt(Array.IndexOf(order, i)), seconds, Ease.OutQuad);
        }

        yield return last;
        isShuffling = false;
    }

    float DrawTilt() => AllowLetterRotations ? Draw(-Tilt, Tilt) : 0;

    float Draw(float least, float most) => float.Lerp(least, most, Stage.Dice.NextSingle());
}
