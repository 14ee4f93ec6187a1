using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A popup about the player's own club. It closes when the player is no longer in that club.</summary>
interface IAboutMyClub;

/// <summary>What the clubs' screens share: ways to read the data, to write numbers, and to build their parts.</summary>
static class ClubKit
{
    /// <summary>The number of clubs in a group, the last rank that rises, and the first rank that falls.</summary>
    public const int MAX_CLUBS = 15, LastPromoted = 2, FirstDemoted = 12;

    public const int TopTier = (int)GuildTier.Master_I, LowestTier = (int)GuildTier.Bronze_VI;

    static readonly SKColor Bark = Palette.Hex("#3A1C0A");

    public static LeaguesDataController DAO => LeaguesManager.DAO!;

    public static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>What to tell the player when the server has refused something, or can't be reached.</summary>
    public static string NotDone => Texts.Say("club_not_done", "That didn't work. Please try again.");

    public static string Whole(decimal number) =>
        number.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers);

    public static string Plain(decimal number) => number.ToString(Localization.Numbers);

    public static string Short(decimal number, bool inColor = false) => MetricSystem.Abbreviate(
        number, maxSigFigs: 3, round: true, inColor, maxValueWithoutAbbr: 1000, inColor, withSpaces: false);

    /// <summary>The ending of a rank's number, such as "rd" in English.</summary>
    public static string Suffix(int rank) =>
        Localization.Instance.CurrentLanguage == "en" ? Ordinal.AddOrdinal(rank)
        : rank == 1 ? Texts.Say("ordinal_first", "st")
        : Texts.Say("ordinal_other", "th");

    /// <summary>White letters with a dark edge, which can be read on paper and on felt.</summary>
    public static TextStyle Edged(float size, Side anchor = Side.Centre) =>
        new(size, Palette.White) { Edge = Bark, EdgeWidth = size * 0.085f, Drop = size * 0.06f, Anchor = anchor };

    /// <summary>Shows a message with one button, which closes it.</summary>
    public static void Tell(this TZMessagePopup popup, string title, string text, string button, Action? then = null) =>
        popup.SetupMessage(title, text, [true, false], [button, Texts.Say("close_upper", "CLOSE")],
            buttonCallbacks: then == null ? null : [Closing(then)]);

    /// <summary>Tells the player why something can't be done. The flyout shows even over the leader's window.</summary>
    public static void Refuse(string why) =>
        Meta.ShowUGUIFlyOut<TZMessagePopup>()?.Tell("", why, Texts.Say("ok_upper", "OK"));

    /// <summary>Turns an action into the callback of a message's button. The message closes after it.</summary>
    public static Func<bool> Closing(Action answer) => () =>
    {
        answer();
        return true;
    };

    public static AvatarSlotUGUI AddFace(SceneObject place) => place.Add(new AvatarSlotUGUI(place.Draw()));

    /// <summary>Adds the player's balance in the upper right corner, with a button to the store.</summary>
    public static CurrencyStatView AddBalance(SceneObject window, Currency currency, Action? store)
    {
        var balance = CurrencyStatView.Add(window, currency, store);
        balance.Object.Anchor = Currency.Coins.Anchor;
        balance.Object.Position = Currency.Coins.Position;
        return balance;
    }

    /// <summary>Adds an explanation with a picture beside it.</summary>
    public static T Rule<T>(this T flow, string picture, string key, string text) where T : Flow
    {
        var line = flow.Put("Rule", 0, 146).Plate(tone: null);
        new SceneObject("Picture", line) { Anchor = new(0, 0.5f), X = 72, Size = new(96) }.Draw(picture);
        new SceneObject("Text", line).Fill(left: 142, top: 8, right: 20, bottom: 8)
            .Add(new Label(Texts.Say(key, text), Theme.Skin.Body.Scaled(34 / 42f).Left()));
        return flow;
    }

    /// <summary>Names the artists of the golden shapes, as their licence asks.</summary>
    public static T Credit<T>(this T flow) where T : Flow => flow.Write(out _, "club_art_credit",
        "Shapes on shields: Game Icons by Lorc, Delapouite and others, CC BY 3.0", Theme.Skin.Note.Scaled(30 / 34f));

    /// <summary>Adds a part that takes all the room that the other parts of the row leave.</summary>
    public static SceneObject Rest(this Flow row, string name, float height)
    {
        var place = row.Put(name, 1, height);
        place.Add(new LayoutItem { Flexible = 1 });
        return place;
    }

    /// <summary>Adds a strip across an object, at a distance above its middle.</summary>
    public static SceneObject Band(this SceneObject thing, string name, float y, float height, float left = 0) =>
        new(name, thing)
        {
            AnchorMin = new(0, 0.5f),
            AnchorMax = new(1, 0.5f),
            SizeDelta = new(-left, height),
            Position = new(left / 2, y),
        };

    /// <summary>
    /// Paints a plate behind an object, in the colour of a tone. Without a tone, it is a hollow in the paper.
    /// </summary>
    public static SceneObject Plate(this SceneObject thing, Tone? tone = Tone.Quiet)
    {
        thing.Add(new Painting(
            (canvas, look, box) => Row.Plate(canvas, look, box, tone is { } enamel ? look.Skin.Enamel(enamel) : null),
            margin: 24, state: ("club plate", tone)));
        return thing;
    }

    /// <summary>Adds a number, with a picture on its left and a caption above.</summary>
    public static T Figure<T>(this T row, out Label number, string key, string text, string picture = "") where T : Flow
    {
        var cell = row.Rest(key, 112);
        cell.Band("Name", 34, 40).Caption(Theme.Skin.Note.Scaled(30 / 34f), Texts.Say(key, text));
        var line = new Flow(cell.Band("Figure", -18, 60), isColumn: false, gap: 8);
        if (picture != "")
            line.Art(out _, picture, height: 52);
        line.Write(out number, "", "", Theme.Skin.Heading);
        return row;
    }

    /// <summary>Lets coins or gems fly from the balance to what they were spent on.</summary>
    public static Sequence Pour(SceneObject window, string picture, int pieces, SceneObject from, SceneObject to)
    {
        const float apart = 0.06f, seconds = 0.5f;
        var flight = window.Sequence();
        for (var i = 0; i < pieces; i++)
        {
            var piece = new SceneObject("Piece", window) { Size = new(72), Scale = default };
            piece.Draw(picture);
            piece.Position = piece.PositionOn(from);
            flight.Insert(i * apart, piece.Grow(1, 0.12f))
                .Insert(i * apart, piece.Fly(to, seconds, Ease.OutSine, easeY: Ease.InQuad).Then(() =>
                {
                    piece.Destroy();
                    TZAudioController.Play("CoinDeposit");
                }));
        }

        return flight;
    }

    /// <summary>Adds an arrowhead: green and up for a club that rises, red and down for one that falls.</summary>
    public static SceneObject Arrow(this SceneObject place, bool isUp)
    {
        place.Add(new Painting((canvas, look, box) =>
        {
            var (tone, foot) = isUp ? (look.Skin.Primary, 0.8f) : (look.Skin.Alert, 0.2f);
            using var sharp = Shapes.Polygon(box.At(0.12f, foot), box.At(0.5f, 1 - foot), box.At(0.88f, foot));
            using var soft = sharp.Thickened(box.Width * 0.1f);
            using var head = soft.Simplify();
            canvas.Stroke(head, tone.Lip, 4);
            Surfaces.Enamel(canvas, tone, head);
        }, margin: 8, state: ("arrow", isUp)));
        return place;
    }

    /// <summary>Adds a golden star for a club's level.</summary>
    public static Label LevelStar(this SceneObject place)
    {
        place.Add(new Painting(PaintStar, margin: 16, state: "club level"));
        return place.Pin("Level", new(0, -3), place.Size * 0.6f).Caption(Theme.Skin.Price.Label(place.Height * 0.38f));

        static void PaintStar(SKCanvas canvas, Look look, SKRect box)
        {
            using var star = Shapes.Star(box.Centre.Moved(0, 3), box.Width * 0.47f);
            canvas.DropShadow(star, look.Skin.Shadow.Opacity(0.35f), drop: 5, blur: 8);
            canvas.Stroke(star, look.Skin.Price.Lip, 5);
            Surfaces.Enamel(canvas, look.Skin.Price, star);
        }
    }

    /// <summary>
    /// How much the fund has gathered towards the next level, and how much that level needs. Null at the highest level.
    /// </summary>
    public static (decimal Progress, decimal Needed)? Fund(this Guild club) =>
        club.Level == club.NextLevel || club.NextLevel.CoinSupportRequired <= 0
            ? null
            : (club.GetLeagueContributedCoins - Guild.ProgressThisLevel(club.GuildLevel),
                club.NextLevel.CoinSupportRequired);
}
