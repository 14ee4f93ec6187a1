namespace Glyphora.Client;

/// <summary>
/// The streak on a crossword. At most as many words as its sign can show are sold back, and the button for that is
/// larger.
/// </summary>
public sealed class PCTWordStreak(WordStreak.Parts parts) : WordStreak(parts)
{
    protected override int MostSaved => MostShown;

    protected override int LeastThatCounts => App.GetGameEcon().SsMinOffer;

    protected override float GetStreakSaverFinalButtonScale => 1.4f;
}
