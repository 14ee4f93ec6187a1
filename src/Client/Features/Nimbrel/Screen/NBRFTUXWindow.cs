using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// A lesson on the real board, while all else is dark. Beginners learn the game in three steps and play meanwhile.
/// Later lessons point at a tile that carries something new, until the player has read about it.
/// </summary>
public sealed class NBRFTUXWindow : Popup
{
    public enum Type { NEW_PLAYER, CHEST_OBJECT, COLLECTION_OBJECT }

    /// <summary>How many steps the beginner's lesson has.</summary>
    public const int Steps = 3;

    const float Darkness = 0.45f, DarkenSeconds = 0.5f, LightenSeconds = 0.15f;

    /// <summary>The width of the bubble at a tile, and how far from the screen's middle it may stand.</summary>
    const float TipWidth = 640, TipAside = 200;

    /// <summary>The order of the button that takes every tap. It lies above all that the overlay lights.</summary>
    const int TopOrder = 2000;

    SceneObject advice = null!, boardMask = null!, wholeScreen = null!;
    Label stepText = null!;

    /// <summary>What the lesson is about.</summary>
    public Type LessonType { get; set; }

    static GameMaskOverlay? Overlay => GameMaskOverlay.Instance;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting
        {
            BackgroundType = TZWindowBackgroundType.Unblocked, BackButtonCanClose = false,
        });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });

        boardMask = new SceneObject("Frame", ui.Window, active: false);
        boardMask.Add(new Painting(PaintFrame, margin: 40, state: "lit tile"));

        advice = new SceneObject("Advice", ui.Window) { Anchor = new(0.5f, 0) };
        NBRGameScene.PlaceStrip(advice);
        advice.Add(new Painting(PaintAdvice, margin: 30, state: "advice"));
        stepText = new SceneObject("Words", advice).Fill(left: 44, right: 44).Add(new Label("", Theme.Skin.Heading));

        wholeScreen = new SceneObject("Got it", ui.Window, active: false).CoverScreen();
        wholeScreen.Add(new Raised { Order = TopOrder });
        wholeScreen.Add(new Sheet(default) { IsTouchable = true });
        wholeScreen.Add<Engine.Button>().Clicked += Close;
    }

    /// <param name="step">Counted from 1.</param>
    public void SetupStep(int step)
    {
        stepText.Text = step switch
        {
            1 => Texts.Say("nbr_ftux_step_1", "Tap two equal pictures, and they vanish!"),
            2 => Texts.Say("nbr_ftux_step_2", "Clear all of them to win the level."),
            3 => Texts.Say("nbr_ftux_step_3", "A line joins each pair: three straight strokes at most."),
            _ => stepText.Text,
        };
        if (IsWorking)
            advice.Punch(by: 0.05f, seconds: 0.4f);
    }

    public void CloseWindow() => Close();

    protected override void OnStart()
    {
        if (NBRBoardController.Instance is not { } board || Overlay is not { } overlay)
        {
            Close();
            return;
        }

        overlay.SetOptions(SKColors.Black.Opacity(Darkness), DarkenSeconds, LightenSeconds);
        if (LessonType == Type.NEW_PLAYER)
        {
            overlay.BlockRaycasts = false;
            overlay.Interactable = true;
            overlay.ShowOverlay(this, board.Object, advice);
        }
        else
            PointAtTile(board, overlay);
    }

    /// <summary>Makes everything light again, however the lesson ends.</summary>
    protected override void OnDisable()
    {
        Overlay?.CloseOverlay(forceImmediate: true);
        Overlay?.ResetOptions();
        if (boardMask.Parent != Object)
            boardMask.Destroy(); // the frame was moved to the board
    }

    /// <summary>Explains a tile that carries something new. A tap anywhere ends this.</summary>
    void PointAtTile(NBRBoardController board, GameMaskOverlay overlay)
    {
        var isChest = LessonType == Type.CHEST_OBJECT;
        if (isChest)
            NBRTreasureChestController.CompletedFtux();
        else
            NBRCollectionsManager.Instance?.CompletedFtux();
        var kind = isChest ? NBRTileType.ChestReward : NBRTileType.Collection;
        if (!board.SetBoardMask(boardMask, kind))
        {
            Close();
            return;
        }

        advice.IsOn = false;
        boardMask.IsOn = wholeScreen.IsOn = true;
        overlay.ShowOnly(this, board.Tiles.First(tile => tile.TileData.Type == kind).Object, boardMask);
        PointingHand.Add(overlay.ObjectContainer, boardMask, fromBelow: true);
        Say(overlay.ObjectContainer, isChest
            ? Texts.Say("ftux_chest_timed_object", "Add a reward to your treasure chest before it disappears!")
            : Texts.Say("ftux_collection_timed_object", "Match the collection item before it disappears!"));
    }

    /// <summary>Says something about the framed tile, in a bubble above it.</summary>
    void Say(SceneObject place, string text)
    {
        const float gap = 56;
        var bubble = new SceneObject("Tip", place) { Size = new(TipWidth, 0) };
        var paper = bubble.Add(new SpeechBubble { Text = text });
        bubble.Height = paper.NeededHeight;
        bubble.KeepBeside(boardMask, at =>
        {
            var edge = at + new Vector2(0, boardMask.Height / 2);
            bubble.Position = new(Math.Clamp(edge.X, -TipAside, TipAside), edge.Y + gap + bubble.Height / 2);
            paper.Target = edge - bubble.Position;
        });
    }

    static void PaintAdvice(SKCanvas canvas, Look look, SKRect box)
    {
        using var paper = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.5f), drop: 8, blur: 18);
        Surfaces.Enamel(canvas, look.Skin.Quiet, paper);
    }

    static void PaintFrame(SKCanvas canvas, Look look, SKRect box)
    {
        using var edge = Shapes.Rounded(box, 26);
        canvas.Stroke(edge, Palette.Glow.Opacity(0.8f), 12, blur: 18);
        canvas.Stroke(edge, look.Skin.Price.Light, 6);
    }
}
