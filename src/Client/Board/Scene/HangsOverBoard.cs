namespace Glyphora.Client;

/// <summary>
/// Lifts what hangs from the upper edge as far as it would reach over the board, where the window is low. It sits on
/// the object from which that hangs.
/// </summary>
sealed class HangsOverBoard(SceneObject notice) : Component
{
    /// <summary>How near the notice may come to the window's edge, also if a cross lies on its corner.</summary>
    const float Edge = 8, EdgeWithCross = 32;

    float edge = Edge;

    protected override void OnStart() => edge = notice.Find<CloseButton>() == null ? Edge : EdgeWithCross;

    protected override void OnLateUpdate()
    {
        var over = LevelScreen.Instance is { } level && level.Object.Scene == Object.Scene
            ? level.OverTray - (notice.Y - notice.Height)
            : 0;
        Object.Y = Math.Clamp(over, 0, Math.Max(0, -edge - notice.Y));
    }
}
