namespace Glyphora.Client;

public sealed class TZLaunchSceneManager : Component
{
    sealed class State
    {
        public bool ShowIntroAnimation;
    }

    public static bool ShowIntroAnimation
    {
        get => Stage.One<State>().ShowIntroAnimation;
        set => Stage.One<State>().ShowIntroAnimation = value;
    }
}
