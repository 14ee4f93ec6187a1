namespace Glyphora.Client;

/// <summary>
/// The streak on a crossword. Its sign shows a limited number, and no longer streak can be bought back.
/// </summary>
public sealed class PCTWordStreak(WordStreak.Parts parts) : WordStreak(parts)
{
    protected override int MostSaved => MostShown;

    protected override int LeastThatCounts => App.GetGameEcon().SsMinOffer;

    protected override float GetStreakSaverFinalButtonScale => 1.4f;
}
