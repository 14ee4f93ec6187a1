/*
 * Carries each shot from the bow to its outcome. FireArrow adds an arrow to the flying list; each
 * update turns the wheel, moves the arrows, and during play tests them against the stuck arrows
 * and then the rim. The outcome goes to TwistyGameManager, which keeps the hearts and calls Setup
 * for each new level. Setup empties what the last level left behind, so it has to come before the
 * first shot.
 */
using static Glyphora.Minigames.MinigameAudioController;

namespace Glyphora.Minigames.TwistyArrow;

/// <summary>
/// Moves the arrows, and decides what each hit means. The middle of the component's object is the middle of the wheel.
/// </summary>
public sealed class TwistyArrowLogic : Component
{
    public const float WheelRadius = 370;

    const float ArrowHeadLength = 15, DistanceHit = WheelRadius - ArrowHeadLength;
    const float FlyingArrowSpeed = 15 * SceneObject.WorldUnit;
    const int BadRegionIndex = 0;

    readonly TwistyUIController screen;
    readonly TwistyGameManager game;
    readonly SceneObject flyingArrowsContainer;
    readonly List<FlyingArrow> flying = [], stuck = [];
    readonly HashSet<int> regionsHit = [];
    /// <summary>
    /// When pause was clicked, kept until the first update after the wait.
    /// </summary>
    double? pausedAt;

    public TwistyArrowLogic(TwistyUIController screen, TwistyGameManager game)
    {
        this.screen = screen;
        this.game = game;
        flyingArrowsContainer = new SceneObject("Flying", screen.Range);
        // The game raises this event before it stores the new value, so the argument has to be
        // used; game.IsPlaying would still give the old one.
        game.OnPlayingStateChanged += isPlaying => Wheel.IsSpinning = isPlaying;
    }

    public TwistyWheel Wheel => screen.Wheel;

    public WordBow Bow => screen.Bow;

    public void Setup(IReadOnlyList<string> words, float secondsPerRotation)
    {
        regionsHit.Clear();
        stuck.Clear();
        pausedAt = null;
        Wheel.StuckArrowsContainer.DestroyChildren();
        ClearFlyingArrows();
        Wheel.Setup(words, secondsPerRotation);
    }

    public void FireArrow()
    {
        Bow.OnFire();
        flying.Add(FlyingArrow.Add(flyingArrowsContainer, Bow.Object.Y));
    }

    /// <summary>
    /// Whether a shot after this many seconds would hit well inside a good word that is still free, or the bad word.
    /// </summary>
    public bool WouldHit(bool target, float after)
    {
        const float margin = 20;
        // The forecast adds the flight time from the bow to the rim. It holds only while no arrow
        // is flying, since a hit on a good word speeds the wheel up.
        var angle = Wheel.Angle + Wheel.Rate * (after + (-Bow.Object.Y - WheelRadius) / FlyingArrowSpeed);
        var region = TwistyWheel.RegionAt(angle - margin);
        return flying.Count == 0 && region == TwistyWheel.RegionAt(angle + margin) &&
            region != BadRegionIndex == target && !regionsHit.Contains(region);
    }

    protected override void OnStart() => MinigameManager.Instance!.OnPauseClicked += () => pausedAt = Stage.Clock.Now;

    protected override void OnUpdate()
    {
        if (MinigameManager.Instance!.IsWaiting)
            return;

        // The wheel also turns during a pause, unless an arrow is flying.
        if (pausedAt is { } since && flying.Count == 0)
            Wheel.Turn((float)(Stage.Clock.Now - since));
        pausedAt = null;

        var turned = Wheel.Turn(Stage.Clock.Delta);
        // A copy, because a hit removes arrows from the list. IsPlaying is asked for each arrow,
        // as the one before may have ended the level.
        foreach (var arrow in flying.ToArray())
        {
            arrow.Object.Y += FlyingArrowSpeed * Stage.Clock.Delta;
            if (game.IsPlaying)
                CheckCollision(arrow, turned);
        }
    }

    void CheckCollision(FlyingArrow arrow, float turned)
    {
        // A step may carry the tip past the rim. At 350 from the middle, for example, it counts as
        // 370, and so as a hit.
        var distance = Math.Max(-arrow.Object.Y, WheelRadius);
        // Stuck arrows are tested first, because they stand out beyond the rim. If both are
        // reached in one step, the arrow breaks.
        if (stuck.Any(other => other.Blocks(distance, Wheel.Angle, turned)))
        {
            flying.Remove(arrow);
            arrow.Break(screen.Debris);
            HandleHitArrow();
        }
        else if (distance <= WheelRadius)
        {
            flying.Remove(arrow);
            stuck.Add(arrow);
            // Gives all arrows the same depth, 355 from the middle, before StickIn hangs them on
            // the wheel.
            arrow.Object.Y = -DistanceHit;
            arrow.StickIn(Wheel);
            HandleHitRegion(TwistyWheel.RegionAt(Wheel.Angle));
        }
    }

    void HandleHitArrow()
    {
        PlayGameSpecificSound("ArrowHitArrow");
        game.HandleSoftFailure();
        if (!game.IsPlaying)
            ClearFlyingArrows();
    }

    /// <summary>
    /// A good word that was hit before changes nothing: the arrow sticks, but costs no heart and
    /// adds no speed.
    /// </summary>
    void HandleHitRegion(int region)
    {
        if (region == BadRegionIndex)
        {
            game.HandleFailure();
            PlayGameSpecificSound("WrongWord");
            Wheel.Paint(region, isTarget: false);
            screen.ShowMark(right: false);
            ClearFlyingArrows();
        }
        else if (regionsHit.Add(region))
        {
            PlayGameSpecificSound("CorrectWord", volume: 0.9f);
            Wheel.Paint(region, isTarget: true);
            screen.ShowMark(right: true);
            Wheel.IncreSpeed();
            if (regionsHit.Count < TwistyGameManager.ExpectedWordCount - 1)
                return;

            game.HandleLevelComplete();
            ClearFlyingArrows();
        }
    }

    /// <summary>
    /// Stuck arrows stay, since StickIn has moved them to the wheel's own container.
    /// </summary>
    void ClearFlyingArrows()
    {
        flying.Clear();
        flyingArrowsContainer.DestroyChildren();
    }
}
