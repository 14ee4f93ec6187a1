namespace Glyphora.Client;

/// <summary>
/// All that can stand on the level's screen, place by place and in its order: from left to right, from top to bottom.
/// <see cref="LevelPlace"/> has the measures.
/// </summary>
public enum LevelEntry
{
    // The top row. A multiplier stands in for the apples, and the tag hangs from the coins.
    Pause, Apples, Multiplier, Title, Coins, TopUpTag,

    // The second row: left, middle and right. The star bar stands in for the pills.
    DailyChallenge, Events, Jigsaw,
    FirstEventPill, SecondEventPill, StarBar,
    Goals, Milestones, HowToPlay,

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
