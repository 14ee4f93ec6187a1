namespace Glyphora.Client.Features.LiveEvents.Spare;

/// <summary>Shows the player's rank and apples, for an event that ranks its players.</summary>
public sealed class EventListItemContentLeaderboard : EventListItemContent
{
    Label rankText = null!, applesText = null!;

    public override void Build(Flow row) =>
        row.Heading(out rankText).Spread().Art(out _, "apple", 56).Heading(out applesText);

    /// <param name="suffix">
    /// The end of a number such as "2nd". If it is "", the rank gets a plus, which means "or worse".
    /// </param>
    public void SetupLeaderboardPlayerInfo(string rank, string suffix, string apples)
    {
        rankText.Text = rank + (suffix == "" ? "+" : suffix);
        applesText.Text = apples;
    }
}
