namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// Builds the scene of a level. Its title and the coins stand on top, and below them the stars, the clock and the
/// collection; then come the board, and the tools at the foot.
/// </summary>
static class NBRGameScene
{
    /// <summary>The distances of the two upper rows from the upper edge.</summary>
    internal const float TopRowY = LevelPlace.TopRowY, SecondRowY = -180;

    const float BoardTop = 252, Gap = 18, Beside = 16;

    /// <summary>Early levels have a strip of paper between board and tools, which says what a line may be.</summary>
    const float StripHeight = 128;

    const int LastLevelWithStrip = 7;

    public static void Build(Scene scene)
    {
        NBRCollectionBackground.Add(new("Landscape"));
        var game = new SceneObject("Game").Fill();
        game.Add<BackButtonSceneController>();

        var board = AddBoard(new("Board", game) { Anchor = new(0.5f, 1) });
        var ui = game.Add(new NBRUIController(new SceneObject("Screen", game).Fill(), board));
        new SceneObject("Flights", game).Fill().Add(new NBRPointsCollectAnimation(ui.Stars, board));
        game.Add(new NBRGameplayController(board, ui));

        var popups = new SceneObject("Popups");
        popups.Add<TZWindowManager>();
        popups.Add<AwardController>();
        new SceneObject("Flyouts").Add<TZFlyoutManager>();
    }

    /// <summary>The distance from the lower edge to the middle of the tools.</summary>
    internal static float ToolsY(Shape shape) => shape.Pick(108, 146, 190);

    /// <summary>Places a strip just above the tools.</summary>
    internal static void PlaceStrip(SceneObject strip) => strip.Add(new Shaped(shape =>
    {
        strip.Size = new(940, StripHeight);
        strip.Y = ToolsTop(shape) + StripHeight / 2;
    }));

    static float ToolsTop(Shape shape) => ToolsY(shape) + 74 + Gap;

    static NBRBoardController AddBoard(SceneObject place)
    {
        var hasStrip = App.GetBehavior().MetaGameBehavior.PlayerLevel <= LastLevelWithStrip;
        place.Add(new Shaped(shape =>
        {
            var below = ToolsTop(shape) + 8 + (hasStrip ? StripHeight + Gap : 0);
            place.Size = new(Screen.CanvasWidth - 2 * Beside, shape.Height - BoardTop - below);
            place.Y = -BoardTop - place.Height / 2;
        }));
        return place.Add(new NBRBoardController(place));
    }
}
