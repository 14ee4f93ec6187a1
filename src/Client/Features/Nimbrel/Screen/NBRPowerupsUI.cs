using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// The tools at the foot of the screen. A tool that would help now pulses, and each is explained once.
/// </summary>
public sealed class NBRPowerupsUI : Component
{
    public const int STOP_TIMER_REMINDER_SECONDS = 30, DEFUSE_BOMB_REMINDER_SECONDS = 23;

    /// <summary>The levels on which a tool is explained.</summary>
    public const int FTUX_STOP_TIMER_LVL = 21, FTUX_DEFUSE_BOMB_LVL = 16, FTUX_HINT_LVL = 12;

    /// <summary>Stores the last level on which a tool was explained.</summary>
    const string FtuxKey = "nbr_tool_explained";

    const float Side = 148, Pitch = 228, Darkness = 0.45f, SecondsUntilTip = 1.5f;

    static readonly Vector2 BubbleSize = new(640, 0);

    readonly NBRBoardController board;
    readonly NBRHintButton hintBtn, defuseBombBtn, stopTimerBtn;
    bool levelHasBombs, isTipShown;

    NBRPowerupsUI(SceneObject row, NBRBoardController board)
    {
        this.board = board;
        hintBtn = Add("Hint", -Pitch, "light-bulb", NBRHintButton.HintType.Hint);
        defuseBombBtn = Add("Scissors", 0, "nimbrel-scissors", NBRHintButton.HintType.DefuseBombs);
        stopTimerBtn = Add("Stopwatch", Pitch, "nimbrel-stopwatch", NBRHintButton.HintType.StopTimer);

        NBRHintButton Add(string name, float x, string picture, NBRHintButton.HintType type)
        {
            var place = new SceneObject(name, row) { X = x, Size = new(Side) };
            return place.Add(new NBRHintButton(place.Add(new RoundButton { Picture = picture }), type));
        }
    }

    /// <summary>Adds the tools around the middle of this place.</summary>
    internal static NBRPowerupsUI Add(SceneObject row, NBRBoardController board) =>
        row.Add(new NBRPowerupsUI(row, board));

    public void Init()
    {
        levelHasBombs = defuseBombBtn.IsInteractable = board.BombTiles.Count > 0;
        stopTimerBtn.IsInteractable = !board.CurrentLevel.NoTimer;
        Run(InitFTUX());
    }

    /// <summary>Called while the clock runs.</summary>
    public void UpdateTimer(int remainingTime)
    {
        Remind(stopTimerBtn, remainingTime <= STOP_TIMER_REMINDER_SECONDS);
        if (!levelHasBombs)
            return;

        if (board.BombTiles.Count == 0)
            DisableDefuseBombButton();
        Remind(defuseBombBtn, board.BombTiles.Exists(tile => tile.TimeRemaing < DEFUSE_BOMB_REMINDER_SECONDS));
    }

    public void DisableDefuseBombButton() => levelHasBombs = defuseBombBtn.IsInteractable = false;

    protected override void OnDestroy() => HideFtux();

    static void Remind(NBRHintButton button, bool isDue)
    {
        if (isDue)
            button.Pulsing();
        else
            button.StopPulsing();
    }

    /// <summary>
    /// Explains a tool, if this level is the one for it and has just begun. All popups that open by themselves come
    /// first. A player who comes back to the level knows the tool already.
    /// </summary>
    IEnumerator InitFTUX()
    {
        yield return Wait.Seconds(SecondsUntilTip);
        yield return Wait.Until(() => Sight.IsQuiet);
        var level = board.CurrentLevel.LevelIndex + 1;
        if (board.CurrentLevel.Points > 0 || board.IsLevelCompleted || Stage.Settings.GetInt(FtuxKey) == level)
            yield break;

        switch (level)
        {
            case FTUX_STOP_TIMER_LVL when stopTimerBtn.IsInteractable:
                ShowFTUXButton(stopTimerBtn, Texts.Say("ftux_stop_timer", "Tap here to stop the game timer!"));
                break;
            case FTUX_DEFUSE_BOMB_LVL when levelHasBombs:
                ShowFTUXButton(defuseBombBtn,
                    Texts.Say("ftux_defuse_bomb", "Tap here to remove all bombs from the level!"));
                break;
            case FTUX_HINT_LVL:
                ShowFTUXButton(hintBtn, Texts.Say("ftux_hint_powerup", "Tap here to reveal a match!"));
                break;
        }
    }

    /// <summary>
    /// Darkens everything but this tool, so that the player can use nothing else. Who can't pay for it would only be
    /// led to the store.
    /// </summary>
    void ShowFTUXButton(NBRHintButton powerupButton, string text)
    {
        if (GameMaskOverlay.Instance is not { } overlay || App.Player.Credits < powerupButton.HintCost)
            return;

        Stage.Settings.SetInt(FtuxKey, board.CurrentLevel.LevelIndex + 1);
        isTipShown = true;
        powerupButton.Button.Clicked += HideFtux;
        overlay.SetOptions(SKColors.Black.Opacity(Darkness), fadeInDuration: 0.5f, fadeOutDuration: 0.15f);
        overlay.ShowOnly(this, powerupButton.Object);

        var bubble = new SceneObject("Tip", overlay.ObjectContainer) { Size = BubbleSize };
        var paper = bubble.Add(new SpeechBubble { Text = text });
        bubble.Height = paper.NeededHeight;
        bubble.KeepBeside(powerupButton.Object, at =>
        {
            bubble.Y = at.Y + 250 + bubble.Height / 2;
            paper.Target = at + new Vector2(0, 170) - bubble.Position;
        });
        PointingHand.Add(overlay.ObjectContainer, powerupButton.Object);
    }

    void HideFtux()
    {
        if (!isTipShown)
            return;

        isTipShown = false;
        GameMaskOverlay.Instance?.CloseOverlay(forceImmediate: true);
        GameMaskOverlay.Instance?.ResetOptions();
    }
}
