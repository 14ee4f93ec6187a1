using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>One letter of a word on the board: an empty well, and the tile that comes to lie in it.</summary>
public sealed class Cell : Component, IClick
{
    /// <summary>How long a letter flies from the light bulb to the cell.</summary>
    public const float HintSeconds = 0.4f;

    const float FlightSeconds = 0.2f, FlightBow = 30;
    const float GoldSeconds = 0.4f;
    const float PopSeconds = 0.15f, PopScale = 1.3f;
    const float CoinRise = 100, CoinSize = 0.52f;

    /// <summary>A golden tile is larger, until it has settled.</summary>
    const float GoldScale = 1.14f;

    const float PickupSize = 0.45f;

    readonly LineWord line;
    readonly Well well = new();
    readonly SceneObject coin, letterGroup, glow;
    readonly LetterPicture face, glowing;
    SceneObject? pickup;

    public Cell(SceneObject place, LineWord line)
    {
        this.line = line;
        place.Add(well);
        coin = new SceneObject("Coin", place, active: false);
        coin.Add(new Artwork { Name = "coin" });
        letterGroup = new SceneObject("Letter", place, active: false);
        face = letterGroup.Add(new LetterPicture(PaintLetter, margin: 14));
        glow = new SceneObject("Glow", letterGroup, active: false).Fill();
        glowing = glow.Add(new LetterPicture(PaintGold, margin: 60));
    }

    public string Letter
    {
        get;
        set => field = face.Letter = glowing.Letter = value;
    } = "";

    /// <summary>Whether the letter is revealed, even if it is still on its way.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Whether finding the word pays coins.</summary>
    public bool IsStarred { get; private set; }

    /// <summary>Whether the cell belongs to two words.</summary>
    public bool IsCrossing { get; set; }

    /// <summary>Whether the letter can be seen, here or on its way.</summary>
    public bool HasLetter => letterGroup.IsOn;

    /// <summary>Whether the letter is revealed, but hasn't come to rest here yet.</summary>
    public bool IsAwaited => IsShown && (!HasLetter || letterGroup.Parent != Object);

    /// <summary>What a tap on the hidden cell does for a feature that has something here.</summary>
    public Action? CellClickedAction { get; set; }

    /// <summary>Whether the cell is empty except for the thing that asks.</summary>
    public bool IsFreeFor(SceneObject thing)
    {
        var children = Object.Children;
        for (var i = coin.SiblingIndex; i < children.Count; i++)
        {
            if (children[i].IsOn && children[i] != thing)
                return false;
        }

        return !IsShown;
    }

    /// <summary>Moves a thing above the letter, which would cover it after landing.</summary>
    public void KeepAboveLetter(SceneObject thing)
    {
        if (letterGroup.Parent == Object && letterGroup.SiblingIndex > thing.SiblingIndex)
            thing.SiblingIndex = Object.Children.Count - 1;
    }

    /// <summary>Counts the letter as revealed. Its animation comes later.</summary>
    public void Reveal() => IsShown = true;

    public void SetAndShowText()
    {
        Reveal();
        SetText();
    }

    /// <summary>Lets the letter fly in and land with a pop.</summary>
    /// <param name="from">A point of the canvas.</param>
    /// <param name="scale">How large the letter is at that point, compared with the cell.</param>
    public void Animate(Vector2 from, float scale)
    {
        SetText();
        var sky = TakeOff(from, scale);
        var goal = sky.FromWorld(Object.ToWorld.Translation);
        var middle = CUtils.GetMiddlePoint(new(letterGroup.Position, 0), new(goal, 0), -FlightBow);

        CollectCoin();
        letterGroup.Grow(1, FlightSeconds);
        letterGroup.Follow([new(middle.X, middle.Y), goal], FlightSeconds).Then(() => Land());
    }

    /// <summary>Shows a letter that a hint has revealed. It is golden until it has settled.</summary>
    /// <param name="source">The object from which the letter flies; without one, it appears in its place.</param>
    public void ShowHint(SceneObject? source = null) =>
        ShowHint((source ?? Object).ToWorld.Translation, source == null ? 0 : HintSeconds);

    /// <param name="from">A point of the canvas.</param>
    /// <param name="seconds">How long the letter flies.</param>
    /// <param name="impact">How large it is when it strikes the board.</param>
    public void ShowHint(Vector2 from, float seconds, float impact = GoldScale)
    {
        SetAndShowText();
        CollectCoin();
        Glow(PaintGold, seconds: 0.5f, delay: HintSeconds + 2 * PopSeconds + GoldSeconds, scale: 1 / GoldScale);
        TakeOff(from, scale: 0.4f);
        letterGroup.Grow(impact, seconds > 0 ? seconds : HintSeconds);
        if (WordRegion.Instance?.HintEffect is { } sparks)
            LeaveTrail(sparks, seconds);
        letterGroup.Fly(Object, seconds, Ease.InOutSine, Ease.OutQuad).Then(() =>
        {
            WordRegion.Instance?.HintEffect?.Burst(
                Object.ToWorld.Translation, radius: Object.Width * 0.6f, number: 16);
            Land(GoldScale, GoldSeconds);
        });
    }

    /// <summary>Lets the letter jump, because another word that shares it was found.</summary>
    public void Pop()
    {
        if (!IsAwaited)
            letterGroup.Punch(by: PopScale - 1, seconds: 2 * PopSeconds).After(FlightSeconds);
    }

    /// <summary>Gives the cell a frame of its own, for a word without a groove.</summary>
    public void StandAlone() => well.IsAlone = true;

    /// <summary>Shows that the player has found the word again.</summary>
    public void ShowExists()
    {
        Glow(PaintRepeat, seconds: 0.5f, delay: 0.5f);
        letterGroup.Shake(0.75f, strength: 10, vibrato: 10);
        letterGroup.ShakeRotation(1, strength: 10, vibrato: 10);
    }

    public void ShowStarred()
    {
        IsStarred = true;
        coin.IsOn = !IsShown;
    }

    public void HideStarred() => coin.IsOn = false;

    /// <summary>Shows a picture on the cell's corner, for a feature that has something here.</summary>
    public void ShowDynamicImage(string picture)
    {
        pickup ??= new SceneObject("Pickup", Object) { Anchor = new(0.85f, 0.85f), Size = Object.Size * PickupSize };
        pickup.GetOrAdd<Artwork>().Name = picture;
        pickup.IsOn = true;
    }

    public void HideDynamicImage() => pickup?.IsOn = false;

    /// <summary>Gives the tile the colour of a feature.</summary>
    public void SetNewBackgroundAndColor(SKColor colour) => face.Tint = colour;

    /// <summary>
    /// Lights up a cell that is among the last hidden ones of the level, while an offer would reveal them all.
    /// </summary>
    public void ToggleFastFinishGlow(bool forceOff = false) =>
        well.Light = IsShown || forceOff ? WellLight.None : WellLight.Inviting;

    /// <summary>Lights up a cell that the player may choose.</summary>
    public void ToggleRevealDefGlow(bool off = false) => well.Light = off ? WellLight.None : WellLight.Inviting;

    /// <summary>Marks the cell that the player has picked for a hint.</summary>
    public void SetPickerHintSpriteSwap(bool isPicked) => well.Light = isPicked ? WellLight.Picked : WellLight.None;

    public void Resize(float size)
    {
        Object.Size = letterGroup.Size = new(size);
        coin.Size = new(size * CoinSize);
        pickup?.Size = new(size * PickupSize);
    }

    public void OnClick(Pointer pointer) => line.OnClick(this);

    /// <summary>Passes a tap on the hidden cell to the feature that has something in it.</summary>
    public void TryCellClickedAction()
    {
        CellClickedAction?.Invoke();
        Bus.Post(null, Notifications.OnPointerDown);
    }

    static void PaintLetter(SKCanvas canvas, Look look, SKRect box, string letter) =>
        Tile.Letter(canvas, look, box, letter);

    static void PaintGold(SKCanvas canvas, Look look, SKRect box, string letter) =>
        Tile.Letter(canvas, look, box, letter, hint: 1);

    static void PaintRepeat(SKCanvas canvas, Look look, SKRect box, string letter) =>
        Tile.Letter(canvas, look, box, letter, repeat: 1);

    void SetText() => letterGroup.IsOn = Letter != "";

    /// <summary>The letter leaves the board's layer, so that it passes above everything.</summary>
    SceneObject TakeOff(Vector2 from, float scale)
    {
        var sky = MonoUtils.Instance?.TextFlyTransform ?? Object;
        letterGroup.StopTweens();
        letterGroup.MoveTo(sky);
        letterGroup.LocalPosition = sky.FromWorld(from);
        letterGroup.Scale = new(scale);
        return sky;
    }

    /// <summary>Strews sparks along the letter's way.</summary>
    void LeaveTrail(Particles sparks, float seconds)
    {
        const float gap = 20;
        var last = letterGroup.ToWorld.Translation;
        letterGroup.Animate(0, 1, seconds, _ =>
        {
            var now = letterGroup.ToWorld.Translation;
            sparks.Direction = (0, 360);
            for (; Vector2.Distance(last, now) > gap; last += Vector2.Normalize(now - last) * gap)
                sparks.Emit(1, sparks.Object.FromWorld(last));
        });
    }

    /// <summary>Lets the letter swell above its neighbours, and then settle in its cell.</summary>
    /// <param name="rest">The size that the letter keeps for the given seconds before it settles.</param>
    void Land(float rest = 1, float seconds = 0) => letterGroup.Sequence()
        .Append(letterGroup.Grow(PopScale, PopSeconds))
        .Append(letterGroup.Grow(rest, PopSeconds, Ease.InOutSine))
        .Wait(seconds)
        .Append(letterGroup.Grow(1, rest == 1 ? 0 : 0.5f, Ease.InOutSine))
        .Then(() =>
        {
            letterGroup.MoveTo(Object);
            letterGroup.Position = default;
            letterGroup.Rotation = 0; // the letter may have been shaken in flight
            letterGroup.Scale = Vector2.One;
        });

    void Glow(LetterPicture.Painter painter, float seconds, float delay, float scale = 1)
    {
        glowing.Wear(painter);
        glow.StopTweens();
        glow.IsOn = true;
        glow.Scale = new(scale);
        glow.GetOrAdd<Group>().Alpha = 1;
        glow.Fade(0, seconds, Ease.InOutSine).After(delay).Then(() => glow.IsOn = false);
    }

    void CollectCoin()
    {
        if (!coin.IsOn)
            return;

        TZAudioController.Play("WordStarredSuccess");
        coin.Rise(CoinRise, 0.2f);
        coin.Fade(0, 0.4f).Then(() => coin.IsOn = false);
    }
}
