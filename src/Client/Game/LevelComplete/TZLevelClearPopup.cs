namespace Glyphora.Client;

public abstract class TZLevelClearPopup : Ui.Popup
{
    sealed class State
    {
        public bool UsedTapToSkip;
    }

    /// <summary>The player wants to see no more of the show after the level.</summary>
    public static bool UsedTapToSkip
    {
        get => Stage.One<State>().UsedTapToSkip;
        set => Stage.One<State>().UsedTapToSkip = value;
    }
}
