using System.Numerics;
using Glyphora.Client.Features.Styles;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Turns a swipe over the wheel into a word, and draws the thread that follows the finger.</summary>
public sealed class LineDrawer : Graphic
{
    readonly Pan wheel;
    readonly Selection selection = new(), shown = new();
    readonly List<SKPoint> points = [];
    SwipeLine? thread;
    bool[] allowed = [];
    bool isDragging, isAtFinger;

    public LineDrawer(Pan wheel) => this.wheel = wheel;

    public static LineDrawer? Instance => Pan.Instance?.Line;

    public Particles? Sparks { get; set; }

    /// <summary>Whether the player is spelling a word now.</summary>
    public bool IsSpelling => selection.Places.Count > 0 && Stage.Input.Pointer.IsDown;

    /// <summary>The word as spelled so far.</summary>
    string Word => string.Concat(selection.Places.Select(wheel.GetLetter));

    static bool IsLevelOver => MainController.Instance is { IsGameComplete: true };

    static SKColor? StyleColor =>
        QRHotSwapperManager.Instance?.GetColorForType(HotSwapSpriteType.questionTextColor, SKColors.White);

    /// <summary>Sets which places of the wheel may be used.</summary>
    public void Allow(bool[] places) => allowed = places;

    /// <summary>Called when the pointer has gone down on the wheel.</summary>
    public void DoPointerDown(Vector2 at)
    {
        if (IsLevelOver || isDragging)
            return;

        Demonstrate(null);
        if (selection.Places.Count == 0)
            TakeLetter(at);
        Follow(selection, at, isAtFinger: false);
        Bus.Post(null, Notifications.OnPointerDown);
    }

    public void BeginDrag()
    {
        if (IsLevelOver)
            return;

        Bus.Post(null, Notifications.OnDragBegin);
        isDragging = true;
    }

    public void DoDrag(Vector2 at)
    {
        if (IsLevelOver)
            return;

        var isOverLetter = TakeLetter(at);
        Follow(selection, at, isAtFinger: selection.Places.Count == 1 || !isOverLetter);
    }

    /// <summary>Called when the finger has left the wheel. The word is judged now.</summary>
    public void EndDrag()
    {
        if (selection.Places.Count > 0)
            WordRegion.Instance?.CheckAnswer(Word);
        Reset();
    }

    /// <summary>Forgets the letters so far.</summary>
    public void ClearLine()
    {
        if (selection.Places.Count > 0)
        {
            TextPreview.Instance?.FadeOut();
            GameFlow.Current.Guests.ForEach(guest => guest.OnSpelling(false));
        }

        Reset();
    }

    /// <summary>
    /// Lights letters and draws the thread for the hand of a lesson, as if a player swept them. This spells nothing.
    /// </summary>
    /// <param name="fingertip">The position on the canvas; null when the hand lets go.</param>
    public void Demonstrate(Vector2? fingertip)
    {
        if (fingertip is { } at && selection.Places.Count == 0)
        {
            if (wheel.GetPlaceAt(at) is >= 0 and var place && !shown.Places.Contains(place) && shown.Touch(place) > 0)
                wheel.HighlightLetter(place, true);
            Follow(shown, at, isAtFinger: true);
        }
        else if (shown.Places.Count > 0)
        {
            foreach (var place in shown.Places.Except(selection.Places))
                wheel.HighlightLetter(place, false);
            shown.Clear();
            points.Clear();
            Redraw();
        }
    }

    /// <summary>Lets the letters of a found word throw sparks.</summary>
    public void MakeParticles()
    {
        foreach (var place in selection.Places)
            Sparks?.Burst(wheel.GetLetterPosition(place), radius: 76, number: 9);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (thread?.Look != Theme.Look)
            thread = new(Theme.Look, StyleColor);
        thread.Paint(canvas, points, isAtFinger);
    }

    protected override void OnCreate() => Bus.Hear(Notifications.OnEnableAllLetters, OnEnableAllLetters);

    void OnEnableAllLetters() => Array.Fill(allowed, true);

    /// <returns>Whether the finger is on a letter that may be taken.</returns>
    bool TakeLetter(Vector2 at)
    {
        var place = wheel.GetPlaceAt(at);
        if (place < 0 || !allowed.ElementAtOrDefault(place))
            return false;

        var last = selection.Places.LastOrDefault(-1);
        switch (selection.Touch(place))
        {
            case 0:
                return true;
            case < 0:
                wheel.HighlightLetter(last, false);
                break;
            case > 0:
                wheel.HighlightLetter(place, true);
                TZAudioController.Instance?.Sound.PlayGameSpecificSound("LetterSelect", selection.Places.Count - 1);
                break;
        }

        TextPreview.Instance?.Show(Word);
        GameFlow.Current.Guests.ForEach(guest => guest.OnSpelling(true));
        return true;
    }

    void Follow(Selection taken, Vector2 at, bool isAtFinger)
    {
        if (taken.Places.Count == 0)
            return;

        this.isAtFinger = isAtFinger;
        points.Clear();
        foreach (var place in taken.Places)
            Add(wheel.GetLetterPosition(place));
        if (isAtFinger)
            Add(at);
        Redraw();

        void Add(Vector2 point)
        {
            point = Object.FromWorld(point);
            points.Add(new(point.X, -point.Y));
        }
    }

    void Reset()
    {
        isDragging = false;
        selection.Clear();
        points.Clear();
        wheel.UnhighlightAllLetters();
        Redraw();
    }
}
