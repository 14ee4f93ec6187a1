/*
 * Assembles a level's object tree in one pass and keeps no state of its own. Build creates the
 * board, wheel and preview first, because LevelScreen and the praise are constructed around them.
 * It then fills the reserved slots and hands the finished pieces to the controller, and only at
 * the end builds what features have registered. Whether a daily challenge is being played is asked
 * from LevelContext wherever a choice depends on it. Siblings created later lie over earlier ones,
 * so the order of creation is also the order of layers.
 */
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Builds the screen of a level: the balances at the top, then the board, the word as it is spelled, the wheel, and the
/// tools around it. <see cref="LevelScreen"/> places them and what features add.
/// </summary>
public static class GameScene
{
    /// <summary>
    /// The wheel's size at a radius of 350; AddWheel scales it in proportion for other radii.
    /// </summary>
    const float WheelHeight = 760;

    /// <summary>Whether this is a daily challenge, which has its own board, controller and light.</summary>
    static bool IsChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    /// <summary>
    /// The order of calls matters: a slot must be Put before anything is added to it, and the
    /// apples' view must exist before the basket and the praise take its icon as their destination.
    /// An entry can be Put only once, so a feature that registers one already used here is logged
    /// and left out.
    /// </summary>
    public static void Build(Scene scene)
    {
        Theme.WearStyle();
        AddLandscape();
        var game = new SceneObject("Game").Fill();
        game.Add<BackButtonSceneController>();
        game.Add<HintFeatureManager>();
        game.Add<StrugglingPlayerFreeHintHandler>();
        game.Add<FreeHintTrialHandler>();

        var level = new SceneObject("Level", game).Fill();
        var board = AddBoard(level);
        var pan = AddWheel(level);
        var preview = AddPreview(level);
        var praise = GoldenApplesFeedbackWord.Add(preview.Object);
        // Its constructor adds the top row and the overlays beside the level, not inside it, so
        // they stay visible when the level's group fades.
        var screen = game.Add(new LevelScreen(level, board)
        {
            Praise = praise.Object,
        });
        // Set afterwards, because the screen that creates the compliment needs the board in its
        // own constructor.
        board.Compliment = screen.Compliment;
        praise.IsPlaceTaken = () => preview.Held != null; // the word and its praise take turns
        praise.IsSpelling = () => pan.Line.IsSpelling;

        var pause = screen.Put(LevelEntry.Pause).Add(new RoundButton { Icon = LineIcon.Pause });
        pause.Clicked += () => App.GetBehavior().MetaGameBehavior.OpenPauseMenu();
        pause.Object.Add<EscapeKey>();
        var apples = CurrencyStatView.Add(screen.Put(LevelEntry.Apples),
            App.GetBehavior().MetaGameBehavior.SupportsGoldenMultiplierManager
                ? Currency.StreakOfLevel
                : Currency.ApplesOfLevel);
        apples.Object.Parent!.IsOn = !IsChallenge; // a challenge earns no apples
        var coins = CurrencyStatView.Add(screen.Put(LevelEntry.Coins), Currency.Coins, PopupActions.Current.Store);
        var title = AddTitle(screen.Put(LevelEntry.Title));
        AddMessages(level);

        // Created after the screen's overlays and outside the level, so what flies lies over both
        // and doesn't fade with the level.
        var flying = new SceneObject("Flying", game).Fill();
        flying.Add(new MonoUtils { TextFlyTransform = flying });
        board.HintEffect = AddSparks(flying, Palette.Glow, SKColors.White, Theme.Skin.Price.Light);
        pan.Line.Sparks = AddSparks(flying, Theme.Skin.Alert.Light, Theme.Skin.Price.Deep, Theme.Skin.Price.Light);

        var basket = screen.Put(LevelEntry.ExtraWords).Add(new RoundButton { Picture = "basket" });
        // The basket is only switched off, not left out, since ExtraWord and its icon are given
        // the object in either case.
        basket.Object.IsOn = !IsChallenge || Product.Current.HasBasketInChallenge;
        game.Add(new ExtraWord { Basket = basket.Object });
        basket.Object.Add(new ExtraWordGameplayIcon(basket) { AppleIconDestination = apples.CurrencyIcon });
        screen.Put(LevelEntry.Shuffle).Add(new RoundButton { Icon = LineIcon.Shuffle, IsSilent = true })
            .Clicked += pan.Shuffle;
        var bulb = screen.Put(LevelEntry.Hint).Add(new RoundButton { Picture = "light-bulb", IsSilent = true });
        bulb.Object.Add(new TZHintButton(bulb.Object, bulb));

        praise.Destination = apples.CurrencyIcon;
        AddStreak(screen, praise, board);
        AddDifficulty(game, board);
        // The variable has the type MainController, so both kinds of level share the wiring below.
        var controller = IsChallenge ? new TZDailyChallengeMainController() : new MainController();
        controller.CloseButton = pause;
        controller.MainLayoutCanvasGroup = level.Add(new Group { FadesAsOne = true });
        controller.LevelNameText = title;
        controller.LevelLabelHard = AddSign(title.Object, Texts.Say("hard_upper", "HARD")).Object;
        if (!IsChallenge)
        {
            // This sign hangs at the same spot as the one for hard levels, so the two would cover
            // each other if both were active.
            title.Object.Add(new KLVChallengeLevelSwap(AddSign(title.Object, ""))
            {
                AllowsExplanation = true, CheckLoadedLevel = true,
            });
        }

        controller.GoldenAppleStatView = apples;
        controller.CoinStatView = coins;
        controller.HintButtonRoot = bulb.Object;
        // Added only once its properties are filled, so that they are there from its first
        // callback on.
        game.Add(controller);
        var popups = new SceneObject("Popups");
        popups.Add<TZWindowManager>();
        popups.Add<AwardController>();
        new SceneObject("Flyouts").Add<TZFlyoutManager>();
        TellFacts(board, pan);
        // Must stay last: it brings the slots to the front in the order of LevelEntry and arranges
        // them for the first time, which can need the title's slot.
        screen.BuildAdditions();
    }

    /// <summary>
    /// Adds the landscape. During a chapter's last level, the landscape of the next chapter is painted in advance.
    /// </summary>
    static void AddLandscape()
    {
        // Both sceneries are compared before the challenge's light is applied. Within a chapter
        // they are equal and nothing is prepared; otherwise the next landscape and its lobby view
        // are.
        var level = LevelContext.Current.PlayerLevel;
        var (here, ahead) = (Landscape.SceneryOf(level), Landscape.SceneryOf(level + 1));
        new SceneObject("Landscape").Add(new Landscape
        {
            Scenery = IsChallenge ? TZDailyChallengeMainController.Light(here) : here,
            Next = ahead == here ? [] : [new() { Scenery = ahead }, LobbyView.Of(ahead)],
        });
    }

    /// <summary>
    /// The board gets no size or height here: BoardRoom sets both and measures from the upper edge,
    /// so the anchor has to stay at the top.
    /// </summary>
    static WordRegion AddBoard(SceneObject level)
    {
        var place = new SceneObject("Board", level) { Anchor = new(0.5f, 1) };
        return place.Add(IsChallenge ? new TZDailyChallengeWordRegion(place) : Product.Current.Board(place));
    }

    static Pan AddWheel(SceneObject level)
    {
        var wheel = new SceneObject("Wheel", level) { Anchor = new(0.5f, 0) };
        wheel.Add(new Shaped(shape =>
        {
            // A radius of 274 gives 760 * 274 / 350, about 595; a radius of 350 gives the full
            // 760.
            wheel.Size = new(WheelHeight * LevelPlace.WheelRadius(shape) / 350);
            wheel.Y = LevelPlace.WheelY(shape);
        }));
        return wheel.Add(new Pan(wheel));
    }

    static TextPreview AddPreview(SceneObject level)
    {
        var preview = new SceneObject("Preview", level) { Anchor = new(0.5f, 0) };
        // The height is measured from the lower edge, like the wheel's, so both need the lower
        // anchor. The praise is placed relative to this row and moves along with it.
        preview.Add(new Shaped(shape => preview.Y = LevelPlace.PreviewY(shape)));
        return preview.Add(new TextPreview(preview));
    }

    /// <summary>
    /// Adds the title in the middle of the screen. A long title stands in the middle between the balances instead.
    /// </summary>
    static Label AddTitle(SceneObject title)
    {
        var format = App.Game == GameNames.Orrinsby
            ? Texts.Say("level_#_upper", "LEVEL {0}")
            : Texts.Say("level_#", "Level {0}");
        // A translation has to keep {0}, or the number is missing from the title.
        var name = string.Format(format, LevelContext.Current.PlayerLevel);
        title.Add<DifficultySettingUIController_Game>();
        var label = title.Add(new Label(name, Theme.Skin.OnDark(44)) { Wraps = false });
        // The slot is 418 wide and its middle lies 33 right of the screen's. A label narrower than
        // 352 (2 * (209 - 33)) moves 33 to the left and its room shrinks to 352, which leaves the
        // left edge at -176. A label of 352 or more keeps the slot as it is.
        if (!IsChallenge && label.PreferredWidth / 2 < title.Width / 2 - LevelPlace.TitleX)
            (title.X, title.Width) = (-LevelPlace.TitleX, title.Width - 2 * LevelPlace.TitleX);
        return label;
    }

    static TagSign AddSign(SceneObject title, string text) =>
        new SceneObject("Sign", title, active: false) { Anchor = new(0.5f, 0), Y = -12, Size = new(10, 44) }
            .Add(new TagSign { Text = text });

    static void AddStreak(LevelScreen screen, GoldenApplesFeedbackWord praise, WordRegion board)
    {
        var (badge, saver) = (screen.Put(LevelEntry.Streak), screen.Put(LevelEntry.StreakSaver));
        // Both slots are reserved but start switched off, so neither takes up room in the
        // preview's row. Once the saver is shown, the badge gives way to it, as
        // LevelPlace.RivalsOf says.
        badge.IsOn = saver.IsOn = false;
        praise.Object.Parent!.Add(Product.Current.Streak(new(
            Badge: badge.Add(new BalancePill { Picture = "fire" }),
            Saver: saver.Add(new RoundButton { Picture = "fire" }),
            praise,
            Effects: board.Behind.Add<GoldenApplesEffectController>())));
    }

    static void AddMessages(SceneObject level)
    {
        // The messages are added last, because they may lie over other things.
        var messages = new SceneObject("Messages", level) { Anchor = new(0.5f, 1) };
        // LevelScreen moves the message to a height measured from the upper edge, which is why its
        // object is anchored there.
        messages.Add(new TZGameplayMessage(messages));
    }

    static void AddDifficulty(SceneObject game, WordRegion board)
    {
        var difficulty = game.Add<DifficultySettingManagerGameplay>();
        board.OnLevelLoaded.Add(difficulty.OnLevelLoaded);
        board.OnBoardFinished.Add(difficulty.OnLevelComplete);
    }

    static Particles AddSparks(SceneObject flying, params SKColor[] tints) =>
        new SceneObject("Sparks", flying).Add(new Particles
        {
            Speed = (120, 420), Life = (0.3f, 0.65f), Size = (8, 20), Sizes = [0.6f, 1, 0], Drag = 3, Tints = tints,
        });

    /// <summary>
    /// Functions are handed over instead of values, so each answer reflects the board at the time
    /// of asking. For "sweep", lines count from 1, and a number must not exceed the count of lines;
    /// a word without a way on the wheel gives an empty one.
    /// </summary>
    static void TellFacts(WordRegion board, Pan wheel)
    {
        Facts.Tell("board", () => board.Lines.Select(Read));
        Facts.Tell("missing", () => board.Lines.Where(line => !line.IsShown).Select(line => line.Answer));
        Facts.Tell("golden", () => board.Lines.Where(line => line.IsStarred).Select(line => line.Answer));
        Facts.Tell("carrying", () => board.Lines.Count(line => line.Object.Find<GenericMovingObject>() != null));
        Facts.Tell("extra", () => board.ExtraWords);
        Facts.Tell("letters", () => Enumerable.Range(0, wheel.NumberOfLetters).Select(wheel.GetLetter));
        Facts.Tell("nonsense", () => new[] { Nonsense() });
        Facts.Tell("streak", () => WordStreak.CurrentStreak);

        // "sweep 2" spells the second word of the board, "sweep CAT" this word.
        Facts.Show("sweep", word => wheel.GetWayOf(
            int.TryParse(word, out var line) ? board.Lines[line - 1].Answer : word.ToUpperInvariant()) ?? []);

        // All letters in an order that is no word of the level.
        string Nonsense()
        {
            // Sorting makes the result independent of how the wheel is shuffled.
            var letters = Enumerable.Range(0, wheel.NumberOfLetters).Select(wheel.GetLetter).Order().ToList();
            // Tries each rotation of the sorted letters: C, A, T become ACT, CTA, TAC. If ACT is a
            // word of the board or an extra word, CTA is returned. First throws if no rotation is
            // left, also when the wheel has no letters.
            return Enumerable.Range(0, letters.Count)
                .Select(cut => string.Concat(letters[cut..].Concat(letters[..cut])))
                .Except(board.Lines.Select(line => line.Answer).Concat(board.ExtraWords)).First();
        }

        // Hidden cells become dots: CAT with only its first cell shown reads "C..".
        static string Read(LineWord line) => string.Concat(line.Cells.Select(cell => cell.IsShown ? cell.Letter : "."));
    }
}
