using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// The buttons on the window after a level that don't lead to the next level: the menu, an offer in the corner, and a
/// row of lobby buttons below the card. They appear at the end of the show.
/// </summary>
public sealed class AfterLevelWays(LevelCompletePopup host, SceneObject card) : Component
{
    const float MedalSize = 96, BelowCard = 80, OfferScale = 0.85f;

    /// <summary>The offer stands to the left of the coins.</summary>
    const float OfferX = -400, OfferY = -62;

    /// <summary>How far above its place the offer waits, out of sight.</summary>
    const float OfferRise = 230;

    /// <param name="offerDelay">When the offer comes in, in seconds.</param>
    public void Open(float offerDelay)
    {
        var menu = new SceneObject("Menu", Object)
        {
            Anchor = new(0, 1), Position = new(67, LevelPlace.TopRowY), Size = new(LobbyPlace.Disc),
        };
        menu.KeepInCorner();
        menu.Add(new RoundButton { Icon = LineIcon.Menu }).Clicked += OpenMenu;
        menu.Grow(1, 0.3f, Ease.OutBack, from: 0);

        var lobby = ShowRow();
        lobby.Get<Group>()!.ReceivesTouches = true;

        var corner = new SceneObject("Corner", Object) { Anchor = new(1, 1), X = OfferX, Scale = new(OfferScale) }
            .KeepInCorner();
        lobby.Furnish(LobbyPlace.RightOfSign, corner);
        corner.MoveY(OfferY, 0.3f, Ease.OutQuad, from: corner.Y = OfferY + OfferRise).After(offerDelay)
            .Then(() => corner.Punch(by: 0.1f, seconds: 0.3f, vibrato: 5));
    }

    /// <summary>
    /// Shows the row of lobby buttons. It may appear early, so that something can fly to it, but takes no clicks until
    /// <see cref="Open"/>.
    /// </summary>
    public Lobby ShowRow()
    {
        if (card.Find<Lobby>() is { } shown)
            return shown;

        var below = new SceneObject("Below", card) { Anchor = new(0.5f, 0), Y = -BelowCard };
        below.Add(new LayoutItem { IsIgnored = true });
        var row = new SceneObject("Row", below) { Scale = new(MedalSize / Medal.Size) };
        var lobby = below.Add(new Lobby { AfterLevel = host });
        lobby.Furnish(LobbyPlace.AfterLevel, row);
        below.Fade(1, 0.3f, from: 0);
        below.GetOrAdd<Group>().ReceivesTouches = false;
        return lobby;
    }

    void OpenMenu() => host.OpenStackingMonolith<TZFeatureMenu>()?.LevelCompletePopup = host;
}
