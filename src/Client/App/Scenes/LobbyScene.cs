/*
 * Puts together the lobby's object tree in one pass. Each panel hangs on a corner of the screen,
 * and an Add method fills it with rows or columns that the Lobby component furnishes with entries;
 * the finished panels then go to the TZLaunchSceneManager. Whatever depends on the screen's
 * proportions is set inside a Shaped callback, which picks one of three values for the shape. The
 * heights of the sign and the columns are tied together through SignY, so changing it moves both.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Builds the lobby: the button for the next level, and around it the places of the <see cref="Lobby"/>.
/// </summary>
public static class LobbyScene
{
    /// <summary>
    /// The side columns and the entries beside the sign share ColumnX. ShelfBoard is both the width
    /// of the shelf's wooden frame and how far it rises above the shelf.
    /// </summary>
    const float TopRowY = -72, ColumnX = 80, ShelfBoard = 18;

    public static void Build(Scene scene)
    {
        LobbyView.Add(new SceneObject("View").Fill(), out _);

        var screen = new SceneObject("Lobby").Fill();
        // The Lobby has to exist before the panels, because each Add method furnishes its places
        // through it.
        var lobby = screen.Add(new Lobby());
        screen.Add<BackButtonSceneController>();
        screen.Add(new TZLaunchSceneManager
        {
            TopRowPanel = Panel("Top row", 0.5f, 1),
            TopLeftPanel = AddTopLeft(lobby, Panel("Top left", 0, 1)),
            TopRightPanel = AddTopRight(lobby, Panel("Top right", 1, 1)),
            CenterLeftPanel = AddColumn(lobby, Panel("Left", 0, 1), LobbyPlace.LeftColumn, ColumnX),
            CenterRightPanel = AddColumn(lobby, Panel("Right", 1, 1), LobbyPlace.RightColumn, -ColumnX),
            BottomRowPanel = AddShelf(lobby, Panel("Bottom row", 0.5f, 0)),
            BottomSecondRowPanel = AddSign(lobby, Panel("Second row", 0.5f, 0)),
            CenterMiddlePanel = AddCards(lobby, Panel("Middle", 0.5f, 0)),
            Greeting = Greeting(scene.Ground),
        });

        // Popups and flyouts get root objects of their own, so what moves or scales the lobby's
        // panels leaves them alone.
        var popups = new SceneObject("Popups");
        popups.Add<TZWindowManager>();
        popups.Add<AwardController>();
        new SceneObject("Flyouts").Add<TZFlyoutManager>();

        // The lobby's entrance moves the panels. So each hangs on an object of its own, which stands in the corner.
        SceneObject Panel(string name, float anchorX, float anchorY) => new(
            name, new SceneObject($"{name} corner", screen).Fill().KeepInCorner(MathF.Sign(anchorX - 0.5f)))
        {
            // An anchor of (0, 1) is the upper left corner and (0.5, 0) the middle of the lower
            // edge. For KeepInCorner, the horizontal part becomes -1 for left, 0 for the middle
            // and 1 for right.
            Anchor = new(anchorX, anchorY),
        };
    }

    /// <summary>Adds felt behind a shelf at the lower edge. Its frame ends beyond the edges of the screen.</summary>
    internal static void AddFelt(SceneObject shelf) =>
        new SceneObject("Felt", shelf).Fill(-30, -ShelfBoard, -30, -120).Add(new Painting((canvas, look, box) =>
        {
            using var outline = Shapes.Rounded(box, 48);
            // The radius shrinks along with the box, from 48 to 30, so that the board is equally
            // wide around the corners.
            using var bed = Shapes.Rounded(box.Shrunk(ShelfBoard), 48 - ShelfBoard);
            canvas.DropShadow(outline, look.Skin.Shadow.Opacity(0.45f), drop: -4, blur: 24);
            Surfaces.WoodFrame(canvas, look, box, 48, ShelfBoard);
            Surfaces.Felt(canvas, look, bed);
        }, margin: 40, state: "shelf"));

    /// <summary>The height of the play sign at the foot of the tree, from the lower edge.</summary>
    static float SignY(Shape shape) => shape.Pick(410, 550, 690);

    /// <summary>The height of the cards, from the lower edge. Only a word game has a shelf there.</summary>
    static float CardsY(Shape shape) =>
        Product.Current.HasWords ? shape.Pick(234, 322, 420) : shape.Pick(104, 160, 230);

    /// <summary>The size of the entries. On a low screen they are smaller, to make room for the tree.</summary>
    static float EntryScale(Shape shape) => shape.Pick(0.78f, 1, 1);

    static SceneObject AddTopLeft(Lobby lobby, SceneObject panel)
    {
        lobby.Furnish(LobbyPlace.TopLeft, new("Row", panel) { Position = new(23, TopRowY) },
            (LobbyEntry.Settings, spot => AddOpener(spot, LineIcon.Gear, TZConnectionlessType.SETTINGS)),
            (LobbyEntry.Menu, spot => AddOpener(spot, LineIcon.Menu, TZConnectionlessType.MENU)),
            (LobbyEntry.Apples, AddApples));
        return panel;

        static void AddApples(LobbySpot spot)
        {
            // Without words there are no apples to count, so the spot is switched off instead of
            // being filled.
            if (Product.Current.HasWords)
            {
                var apples = Currency.GoldenApples with { Explain = TZGoldenApplesInfoPopup.Show };
                CurrencyStatView.Add(spot.Object, apples).Object.X = 10;
            }
            else
                spot.Object.IsOn = false;
        }

        static void AddOpener(LobbySpot spot, LineIcon icon, TZConnectionlessType opens)
        {
            spot.Object.Add(new RoundButton { Icon = icon });
            spot.Object.Add(new TZConnectionlessPopupButton { ConnectionlessType = opens });
        }
    }

    static SceneObject AddTopRight(Lobby lobby, SceneObject panel)
    {
        var coins = Currency.Coins;
        // The row lies half the counter's width to the right of the position given in
        // Currency.Coins, so a change there moves it too. Its height is that of the left row.
        var row = new SceneObject("Row", panel) { Position = new(coins.Position.X + coins.Width / 2, TopRowY) };
        lobby.Furnish(LobbyPlace.TopRight, row,
            (LobbyEntry.Coins, spot => CurrencyStatView.Add(spot.Object, coins, PopupActions.Current.Store)));
        return panel;
    }

    /// <summary>Adds a column, which begins below the game's name and ends above the entries beside the sign.</summary>
    static SceneObject AddColumn(Lobby lobby, SceneObject panel, LobbyPlace place, float x)
    {
        var column = new SceneObject("Column", panel);
        column.Add(new Shaped(shape =>
        {
            // Both ends are measured down from the upper edge, and the column is placed by its
            // middle. With the middle values and a height of 2000, it runs from 430 to 2000 - 550
            // - 80 = 1370, so Y is -900 and the length 940. The entry scale goes into the width
            // only, because the length is already in canvas units.
            var (top, bottom) = (shape.Pick(350, 430, 470), shape.Height - SignY(shape) - 80);
            column.Position = new(x, -(top + bottom) / 2);
            column.Size = new(Medal.Size * EntryScale(shape), bottom - top);
        }));
        lobby.Furnish(place, column);
        return panel;
    }

    static SceneObject AddSign(Lobby lobby, SceneObject panel)
    {
        // Counted from the middle of the screen, this is ColumnX away from the side edge, so the
        // entries beside the sign stand in line with the columns above them.
        const float beside = Screen.CanvasWidth / 2 - ColumnX;
        var (left, sign, right) = (Room("Left", -beside), Room("Sign", 0), Room("Right", beside));
        panel.Add(new Shaped(shape =>
        {
            // Moving the panel moves all three rooms, but each is scaled by itself: on the lowest
            // shape the sign shrinks to 0.86 and the entries beside it to 0.78.
            panel.Y = SignY(shape);
            sign.Scale = new(shape.Pick(0.86f, 1, 1));
            left.Scale = right.Scale = new(EntryScale(shape));
        }));
        lobby.Furnish(LobbyPlace.LeftOfSign, left);
        // The current product supplies what fills the sign; the rooms beside it name no entries of
        // their own here.
        lobby.Furnish(LobbyPlace.Sign, sign, (LobbyEntry.Play, Product.Current.Play));
        lobby.Furnish(LobbyPlace.RightOfSign, right);
        return panel;

        SceneObject Room(string name, float x) => new SceneObject(name, panel) { X = x }.KeepInCorner(MathF.Sign(x));
    }

    static SceneObject AddCards(Lobby lobby, SceneObject panel)
    {
        var cards = new SceneObject("Row", panel);
        panel.Add(new Shaped(shape => (panel.Y, cards.Scale) = (CardsY(shape), new(EntryScale(shape)))));
        lobby.Furnish(LobbyPlace.Cards, cards);
        // Unlike the other Add methods, this returns the row and not the panel. The height is set
        // on the panel, so moving the row doesn't disturb it.
        return cards;
    }

    static SceneObject AddShelf(Lobby lobby, SceneObject panel)
    {
        var shelf = new SceneObject("Shelf", panel);
        shelf.Add(new Shaped(shape =>
        {
            // The size has to come first, because the next line reads the height from it. Half the
            // height puts the shelf's lower edge on that of the screen: a shelf 200 high gets a Y
            // of 100.
            shelf.Size = new(Screen.CanvasWidth, ShelfItem.Size.Y * EntryScale(shape));
            shelf.Y = shelf.Height / 2;
        }));

        // The felt is added before the entries, so that it lies behind them.
        AddFelt(shelf);
        lobby.Furnish(LobbyPlace.Shelf, shelf);
        return panel;
    }

    static SceneObject Greeting(SceneObject ground)
    {
        // The greeting starts switched off and hangs on the scene's ground, outside the lobby's
        // panels. The TZLaunchSceneManager receives it with them.
        var greeting = new SceneObject("Welcome back", ground, active: false) { Size = new(760, 220) };
        greeting.Add(new Painting((canvas, look, box) =>
        {
            using var paper = Shapes.Rounded(box, look.Skin.Corners.Row);
            canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.4f), drop: 10, blur: 30);
            canvas.Fill(paper, look.Skin.Paper.Top);
        }, margin: 50));
        // The insets leave 760 - 80 = 680 for the text's width.
        new SceneObject("Text", greeting).Fill(left: 40, right: 40).Add(new Label(
            Texts.Say("welcome_back_progress", "Welcome Back!\nYour progress has been updated."), Theme.Skin.Body));
        return greeting;
    }
}
