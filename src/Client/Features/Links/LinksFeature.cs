namespace Glyphora.Client.Features.Links;

/// <summary>
/// A link opens the right place, and may bring a gift. Everybody can write one, so what a link may give is never its
/// own word.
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
