namespace Glyphora.Client;

/// <summary>The streak on a crossword: no more is sold back than its sign can show, and the offer is larger.</summary>
public sealed class PCTWordStreak(WordStreak.Parts parts) : WordStreak(parts)
{
    protected override int MostSaved => MostShown;

    protected override int LeastThatCounts => App.GetGameEcon().SsMinOffer;

    protected override float GetStreakSaverFinalButtonScale => 1.4f;
}
