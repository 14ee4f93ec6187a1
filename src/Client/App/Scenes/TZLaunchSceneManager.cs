using System.Collections;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>Shows the lobby: with its entrance when the game has just started, else by a short fade.</summary>
public sealed class TZLaunchSceneManager : Component
{
    const float EntranceTime = 0.25f;

    sealed class State
    {
        public bool ShowIntroAnimation;
    }

    bool doneThisBefore;

    /// <summary>The next lobby makes its entrance.</summary>
    public static bool ShowIntroAnimation
    {
        get => Stage.One<State>().ShowIntroAnimation;
        set => Stage.One<State>().ShowIntroAnimation = value;
    }

    public required SceneObject TopRowPanel { get; init; }
    public required SceneObject TopLeftPanel { get; init; }
    public required SceneObject TopRightPanel { get; init; }
    public required SceneObject CenterLeftPanel { get; init; }
    public required SceneObject CenterMiddlePanel { get; init; }
    public required SceneObject CenterRightPanel { get; init; }
    public required SceneObject BottomSecondRowPanel { get; init; }
    public required SceneObject BottomRowPanel { get; init; }
}
