using System.Collections;
using System.Numerics;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>A tile as the player sees and touches it.</summary>
public sealed class NBRGridTile : Component
{
    /// <summary>Distances, as parts of the tile's side.</summary>
    const float Lift = 0.07f, Jolt = 0.125f, HandOverlap = 0.42f;

    const float Lifted = 1.08f, PressSeconds = 0.09f, HintEvery = 3;

    readonly NBRBoardController board;
    readonly SceneObject content, outline;
    readonly PictureTile image;
    TimedBadge? badge;
    SceneObject? ftuxIndicator;
    int specialTileTime;
    bool isLifted;

    internal NBRGridTile(SceneObject place, NBRTileData data, NBRBoardController board)
    {
        this.board = board;
        TileData = data;
        content = new SceneObject("Content", place).Fill();
        outline = new SceneObject("Outline", content, active: false).Fill();
        outline.Add(new Painting(PictureTile.PaintRim, margin: 30, state: "picked tile"));
        image = new SceneObject("Picture", content).Fill()
            .Add(new PictureTile { Name = SpriteName, IsTouchable = true });
        place.Add(new Button()).Pressed += OnClick; // reacts when the finger comes down, not when it leaves
    }

    public NBRTileData TileData { get; }

    public GridPosition Location
    {
        get => TileData.Location;
        set => TileData.Location = value;
    }

    /// <summary>Whether a hint marks this tile.</summary>
    public bool IsAHint { get; private set; }

    /// <summary>The seconds until the prize on the tile is lost, or the bomb explodes.</summary>
    public int TimeRemaing { get; private set; }

    string SpriteName => NBRDataController.GetSprite(TileData.ImageSetIndex, TileData.SpriteIndex);

    public bool IsAMatch(NBRGridTile tile) => tile.TileData.SpriteIndex == TileData.SpriteIndex;

    /// <summary>Paints the tile before it is seen, so that it appears without a delay.</summary>
    public void Bake()
    {
        image.Bake();
        if (TileData.Type != NBRTileType.None)
            (badge ??= TimedBadge.Add(content)).Bake(TileData.Type);
    }

    public void OnClick()
    {
        Stage.Input.HearOnce(); // a double click picks the tile, and doesn't drop it again
        board.SelectTile(this);
    }

    public void HighLight()
    {
        ComeToFront();
        outline.IsOn = isLifted = true;
        content.Grow(Lifted, PressSeconds, Ease.OutBack);
        content.MoveY(Lift * Object.Height, PressSeconds, Ease.OutBack);
    }

    public void Reset()
    {
        if (!isLifted)
            return;

        isLifted = false;
        outline.IsOn = IsAHint;
        content.Grow(1, PressSeconds);
        content.MoveY(0, PressSeconds);
    }

    public void ShakeAndReset()
    {
        Reset();
        content.Shake(seconds: 0.4f, strength: Jolt * Object.Width, vibrato: 20);
    }

    /// <param name="isFtux">Whether hands point at the two tiles of the pair, in turn.</param>
    public void HighLightHint(bool isFtux, bool isSecond = false)
    {
        if (isFtux && ftuxIndicator == null)
            ftuxIndicator = PointingHand.Add(board.Object, Object, fromBelow: true, HandOverlap, isSecond);
        ComeToFront();
        StopRoutines(); // a hint that is shown again starts anew
        outline.IsOn = IsAHint = true;
        Run(RepeatHint());
    }

    public void ResetHint()
    {
        IsAHint = false;
        outline.IsOn = isLifted;
        StopRoutines();
        ftuxIndicator?.Destroy();
        ftuxIndicator = null;
    }

    public void PlayHintAnimation()
    {
        content.Punch(by: 0.14f, seconds: 0.9f, vibrato: 2.2f, elasticity: 0.5f);
        content.PunchRotation(7, seconds: 0.9f, vibrato: 4);
    }

    /// <summary>Shows that the tile was joined with its partner.</summary>
    public void Cheer()
    {
        HighLight();
        content.Punch(by: 0.09f, seconds: 0.26f).After(NBRLineDrawer.DrawSeconds);
    }

    /// <summary>Lets the tile disappear for good.</summary>
    public void Hide() => content.Grow(0.2f, 0.4f, Ease.InBack).Then(() => Object.IsOn = false);

    /// <summary>Shows that the tile has slid this way and was stopped.</summary>
    public void Bump(Vector2 way) =>
        content.PunchPosition(way * Object.Width * -0.06f, seconds: 0.22f, vibrato: 4, elasticity: 0.3f);

    public void ShuffleAnimation() => content.Sequence()
        .Append(content.Grow(0.1f, 0.4f, Ease.InBack)).Join(content.Spin(by: 180, 0.4f, Ease.InCubic))
        .Append(content.Grow(1, 0.4f, Ease.OutBounce)).Join(content.Spin(by: 180, 0.25f, Ease.OutCubic))
        .Call(() => content.Rotation = 0);

    /// <summary>Shows the tile's picture from the level's present set.</summary>
    public void UpdateImageSet() => image.Name = SpriteName;

    /// <param name="timeElapsed">How long the level has been played, in seconds.</param>
    public void InitTimeTiles(int timeElapsed)
    {
        var econ = NBRDataController.Econ;
        specialTileTime = TileData.Type switch
        {
            NBRTileType.Bomb => econ.BombTime,
            NBRTileType.ChestReward => econ.ChestRewardTime,
            NBRTileType.Collection => econ.CollectionItemTime,
            _ => 0,
        };
        if (specialTileTime == 0)
            return;

        badge ??= TimedBadge.Add(content);
        badge.Show(TileData.Type);
        ShowTime(timeElapsed);
    }

    public void UpdateTimer(int timeElapsed)
    {
        if (TileData.Type == NBRTileType.None)
            return;

        ShowTime(timeElapsed);
        if (TimeRemaing > 0)
            return;

        var isBomb = TileData.Type == NBRTileType.Bomb;
        Disarm();
        if (isBomb)
            board.Explode(this);
    }

    public void DisableBomb()
    {
        if (TileData.Type == NBRTileType.Bomb)
            Disarm();
    }

    /// <summary>Draws this tile over its neighbours, because its rim reaches beyond it.</summary>
    void ComeToFront() => Object.SiblingIndex = int.MaxValue;

    void Disarm()
    {
        TileData.Type = NBRTileType.None;
        badge?.Hide();
    }

    void ShowTime(int timeElapsed)
    {
        TimeRemaing = TileData.StartTime + specialTileTime - timeElapsed;
        badge!.Fill = Math.Max(0, TimeRemaing) / (float)specialTileTime;
    }

    IEnumerator RepeatHint()
    {
        while (true)
        {
            PlayHintAnimation();
            yield return Wait.Seconds(HintEvery);
        }
    }
}
