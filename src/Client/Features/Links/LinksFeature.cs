namespace Glyphora.Client.Features.Links;

/// <summary>
/// Opens links to the game. A link can lead to a certain place and bring a gift. Because anybody can write a link, the
/// server has to confirm each gift.
/// </summary>
public sealed class LinksFeature : Feature
{
    public override bool IsInProduct => true;

    protected override void Register()
    {
        GameFlow.Current.OnGameSceneBegan.Add(_ => LinkGifts.Current.GiveHints());
        Facts.Tell("gift asked", () => LinkGifts.Current.IsAwaitingAnswer);
        Reports.Current.OnReportingUser.Add(user =>
        {
            if (DeeplinkPlugin.GetMoreGamesReferal() is { Length: > 0 } referral)
                user["Install Params"] = referral;
        });
    }
}
