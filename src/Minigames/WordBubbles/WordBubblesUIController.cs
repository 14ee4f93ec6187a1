using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames.Bubbles;

/// <summary>Shows the bubbles in the air, and the wash tub on which the chosen ones line up.</summary>
public sealed class WordBubblesUIController
{
    const int Columns = 4;
    const float TubHeight = 250, SlotY = 250, SlotStep = 190, SlotScale = 0.92f, AirBottom = 370;

    readonly List<WordBubblesBubble> bubbleElements = [];
    readonly Action<int> clicked;
    readonly SceneObject field, air;
    readonly Guide guide;

    public WordBubblesUIController(SceneObject field, Action<int> clicked)
    {
        this.field = field;
        this.clicked = clicked;
        Head = new(field);
        new SceneObject("Tub", field)
        {
            Anchor = new(0.5f, 0), Pivot = new(0.5f, 0), Y = 20, Size = new(900, TubHeight),
        }.Add(new Painting(WashTub.Paint, margin: 70, state: "tub"));
        air = new SceneObject("Air", field) { Anchor = new(0.5f, 0), Size = default };
        Verdict = Mark.Add(field, size: 240);
        guide = new(field);
        field.Add(new Shaped(_ => bubbleElements.ForEach(bubble => Settle(bubble, seconds: 0))));
    }

    public RoundHead Head { get; }

    public Mark Verdict { get; }

    public bool IsMoving => bubbleElements.Exists(bubble => !bubble.IsDestroyed && bubble.Object.IsMoving());

    /// <summary>Shows a new level. Its bubbles rise from the tub.</summary>
    public void StartLevel(WordBubblesLevel level)
    {
        Verdict.Hide();
        guide.End();
        Head.ShowTheme(level.Category);
        air.DestroyChildren();
        bubbleElements.Clear();

        List<int> places = [.. Enumerable.Range(0, WordBubblesLevel.Places)];
        places.Shuffle();
        foreach (var (index, text) in level.Elements.Index())
        {
            var place = new SceneObject("Bubble", air, active: false) { Y = SlotY, Scale = default };
            var bubble = place.Add(new WordBubblesBubble(place, text, Sweets.All.Draw(), places[index]));
            place.Add<Engine.Button>().Clicked += () => clicked(index);
            place.IsOn = true;
            bubbleElements.Add(bubble);
            Settle(bubble, seconds: 0.45f + 0.02f * index);
        }
    }

    /// <summary>Where a bubble is, on the canvas.</summary>
    public Vector2 PlaceOf(int index) => bubbleElements[index].Object.ToWorld.Translation;

    /// <param name="index">The bubble to point at. Null, or a number beyond the last, removes the hand.</param>
    public void PointTo(int? index)
    {
        guide.HideHand();
        if (index < bubbleElements.Count)
            guide.Point(bubbleElements[index.Value].Object, after: 0.4f);
    }

    public void UpdateChosenBubblesUI(List<int> chosen)
    {
        foreach (var (index, bubble) in bubbleElements.Index().Where(one => !one.Item.IsSpent))
        {
            var slot = chosen.IndexOf(index) is var place and >= 0 ? place : default(int?);
            if (slot == bubble.Slot)
                continue;

            bubble.Slot = slot;
            Settle(bubble, seconds: 0.22f);
        }
    }

    /// <summary>
    /// Lets the chosen bubbles burst as soon as the last has arrived. Their word rises in their place.
    /// </summary>
    public void Burst(IReadOnlyList<int> fragments, string word)
    {
        var written = new SceneObject("Word", air) { Y = SlotY, Size = new(900, 150), Scale = default };
        written.Add(new Label(word, TextStyles.Prize(120)) { Wraps = false });
        foreach (var index in fragments)
            bubbleElements[index].Pop(after: 0.22f);
        written.Sequence()
            .Wait(0.25f)
            .Call(() => MinigameAudioController.PlayGameSpecificSound("Correct"))
            .Append(written.Grow(1, 0.25f, Ease.OutBack))
            .Append(written.Rise(70, 0.7f, Ease.InQuad))
            .Join(written.Fade(0, 0.7f, Ease.InQuad))
            .Call(written.Destroy);
    }

    public void BlowAway()
    {
        Verdict.Show(right: false);
        foreach (var (index, bubble) in bubbleElements.Where(bubble => !bubble.IsSpent).Index())
            bubble.Pop(after: 0.04f * index);
    }

    /// <summary>
    /// Moves a bubble to its slot in the row or, if it isn't chosen, to its place in the air. Every other row there is
    /// shifted a little.
    /// </summary>
    void Settle(WordBubblesBubble bubble, float seconds)
    {
        if (bubble.IsSpent)
            return;

        var sky = field.Stage.Screen.Canvas.Y - MinigamesCheckpointSlider.Height - RoundHead.Height - AirBottom;
        var step = Math.Min(sky / Columns, 290);
        var (row, column) = int.DivRem(bubble.Place, Columns);
        var (position, scale) = bubble.Slot is { } slot
            ? (new Vector2((slot - 1.5f) * SlotStep, SlotY), SlotScale)
            : (new Vector2((column - 1.5f) * 236 + (row % 2 * 2 - 1) * 52, AirBottom + sky / 2 + (row - 1.5f) * step),
                Math.Min(step / 180, 1.14f));

        bubble.Object.StopTweens();
        bubble.Object.Move(position, seconds, Ease.OutCubic);
        bubble.Object.Grow(scale, seconds, Ease.OutBack);
    }
}
