namespace Glyphora.Client;

/// <summary>
/// Everything that can stand around the board and the wheel, sorted by place, from left to right and from top to
/// bottom. <see cref="LevelPlace"/> has the positions and sizes.
/// </summary>
public enum LevelEntry
{
    // The top row. The tag hangs from the coins.
    Pause, Apples, Title, Coins, TopUpTag,

    // The second row: left, middle and right. A multiplier needs the room of the pills, and the star bar stands there.
    DailyChallenge, Events, Jigsaw, Multiplier,
    FirstEventPill, SecondEventPill, StarBar,
    Goals, Milestones, Clubs, HowToPlay,

    // The tray's lower edge.
    FastFinish,

    // The preview's row: left, in the word's own place, and right.
    Streak, StreakSaver,
    VowelSale, LetterSale,
    DefinitionHint, Video, StarterPack,

    // Left and right of the wheel.
    ExtraWords, Dictionary, Shuffle,
    Wand, Picker, Hint,
}
