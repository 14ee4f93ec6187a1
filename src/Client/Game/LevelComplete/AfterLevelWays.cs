using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// The ways from the window after a level that don't lead to the next one: the menu, the offer, and below the card
/// the lobby's right column. They come when the show is over.
/// </summary>
public sealed class AfterLevelWays(LevelCompletePopup host, SceneObject card) : Component
{
    const float MedalSize = 96, BelowCard = 80, OfferScale = 0.85f, OfferY = -62;

    public void Open()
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

        // The siblings have their coins in the corner itself.
        var x = host.LevelClearPopup is SiblingLevelClearPopup ? -400 : -108;
        var corner = new SceneObject("Corner", Object) { Anchor = new(1, 1), X = x, Scale = new(OfferScale) }
            .KeepInCorner();
        lobby.Furnish(LobbyPlace.RightOfSign, corner);
        corner.MoveY(OfferY, 0.3f, Ease.OutBack, from: -OfferY);
    }

    /// <summary>It may come early, for something to fly to. Nobody can touch it before the way on is open.</summary>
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
