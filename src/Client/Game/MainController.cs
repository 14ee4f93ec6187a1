namespace Glyphora.Client;

public sealed class MainController : MonoSingleton<MainController>
{
    sealed class State
    {
        public bool IsQuickPlay;
    }

    /// <summary>The start of the game went straight into the level.</summary>
    public static bool IsQuickPlay
    {
        get => Stage.One<State>().IsQuickPlay;
        set => Stage.One<State>().IsQuickPlay = value;
    }
}
