using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// A level: balances above, then the board, the word as it is spelled, the wheel, and the tools around it.
/// </summary>
public static class GameScene
{
    const float TopRow = -72;
    const float BoardWidth = 1000;
    const float WheelHeight = 760, ToolSize = 136, ToolX = 436;

    public static void Build(Scene scene)
    {
        new SceneObject("Landscape").Add(new Landscape());
        var game = new SceneObject("Game").Fill();
        game.Add<BackButtonSceneController>();
        game.Add<HintFeatureManager>();

        var level = new SceneObject("Level", game).Fill();
        var board = AddBoard(level);
        var pan = AddWheel(level);
        var preview = AddPreview(level);
        var tools = new SceneObject("Tools", level) { Anchor = new(0.5f, 0) };

        var top = new SceneObject("Top", game) { AnchorMin = new(0, 1), AnchorMax = Vector2.One, Y = TopRow };
        var pause = AddPause(top);
        var apples = CurrencyStatView.AddOnTop(game, Currency.ApplesOfLevel);
        var coins = CurrencyStatView.AddOnTop(game, Currency.Coins);
        var title = AddTitle(top);

        var flying = new SceneObject("Flying", game).Fill();
        flying.Add(new MonoUtils { TextFlyTransform = flying });
        board.HintEffect = AddSparks(flying, Palette.Glow, SKColors.White, Theme.Skin.Price.Light);
        pan.Line.Sparks = AddSparks(flying, Theme.Skin.Alert.Light, Theme.Skin.Price.Deep, Theme.Skin.Price.Light);

        var basket = AddTool(tools, "Extra words", new() { Picture = "basket" }, side: -1, up: 1);
        game.Add(new ExtraWord { Basket = basket.Object });
        basket.Object.Add(new ExtraWordGameplayIcon(basket) { AppleIconDestination = apples.CurrencyIcon });
        AddTool(tools, "Shuffle", new() { Icon = LineIcon.Shuffle, IsSilent = true }, side: -1, up: -1)
            .Clicked += pan.Shuffle;
        var bulb = AddTool(tools, "Hint", new() { Picture = "light-bulb", IsSilent = true }, side: 1, up: -1);
        bulb.Object.Add(new TZHintButton(bulb.Object, bulb));

        AddStreak(preview, board, apples);
        AddMessages(top, preview, board);
        AddDifficulty(game, board);
        game.Add(new MainController
        {
            CloseButton = pause,
            MainLayoutCanvasGroup = level.Add(new Group()),
            LevelNameText = title,
            LevelLabelHard = AddHardSign(title.Object),
            GoldenAppleStatView = apples,
            CoinStatView = coins,
            HintButtonRoot = bulb.Object,
        });
        var popups = new SceneObject("Popups");
        popups.Add<TZWindowManager>();
        popups.Add<AwardController>();
        new SceneObject("Flyouts").Add<TZFlyoutManager>();
        TellFacts(board, pan);
    }

    static WordRegion AddBoard(SceneObject level)
    {
        var place = new SceneObject("Board", level) { Anchor = new(0.5f, 1) };
        place.Add(new Shaped(shape =>
        {
            place.Size = new(BoardWidth, shape.Pick(470, 760, 1000));
            place.Y = -shape.Pick(476, 612, 740);
        }));
        return place.Add(new WordRegion(place));
    }

    static Pan AddWheel(SceneObject level)
    {
        var wheel = new SceneObject("Wheel", level) { Anchor = new(0.5f, 0) };
        wheel.Add(new Shaped(shape =>
        {
            wheel.Size = new(WheelHeight * Radius(shape) / 350);
            wheel.Y = WheelY(shape);
        }));
        return wheel.Add(new Pan(wheel));
    }

    static SceneObject AddPreview(SceneObject level)
    {
        var preview = new SceneObject("Preview", level) { Anchor = new(0.5f, 0) };
        preview.Add(new Shaped(shape => preview.Y = WheelY(shape) + Radius(shape) + 70));
        preview.Add(new TextPreview(preview));
        return preview;
    }

    static float Radius(Shape shape) => shape.Pick(274, 350, 350);

    static float WheelY(Shape shape) => shape.Pick(318, 440, 500);

    static RoundButton AddPause(SceneObject top)
    {
        var place = new SceneObject("Pause", top) { Anchor = new(0, 0.5f), X = 67, Size = new(88) };
        var pause = place.Add(new RoundButton { Icon = LineIcon.Pause });
        pause.Clicked += () => App.GetBehavior().MetaGameBehavior.OpenPauseMenu();
        return pause;
    }

    /// <summary>It stands in the middle of the screen, or, when it is long, of the room between the balances.</summary>
    static Label AddTitle(SceneObject top)
    {
        const float left = 364, right = 782, middle = Screen.CanvasWidth / 2;
        var number = PlayingLevel.GetCurrentPlayerLevelNumber().ToString("N0", Localization.Numbers);
        var title = new SceneObject("Title", top) { Anchor = new(0, 0.5f), Size = new(right - left, 70) };
        var name = $"{Texts.Say("level_upper", "LEVEL")} {number}";
        title.Add<DifficultySettingUIController_Game>();
        var label = title.Add(new Label(name, Theme.Skin.OnDark(44)) { Wraps = false });
        title.X = label.PreferredWidth / 2 < Math.Min(middle - left, right - middle) ? middle : (left + right) / 2;
        return label;
    }

    static SceneObject AddHardSign(SceneObject title)
    {
        var sign = new SceneObject("Hard", title, active: false) { Anchor = new(0.5f, 0), Y = -12, Size = new(10, 44) };
        sign.Add(new TagSign { Text = Texts.Say("hard_upper", "HARD") });
        return sign;
    }

    /// <param name="side">-1 is left of the wheel, 1 right of it.</param>
    /// <param name="up">1 is above its middle, -1 below.</param>
    static RoundButton AddTool(SceneObject tools, string name, RoundButton button, int side, int up)
    {
        var place = new SceneObject(name, tools) { X = side * ToolX, Size = new(ToolSize) };
        place.Add(new Shaped(shape => place.Y = WheelY(shape) + up * shape.Pick(205, 295, 295)));
        return place.Add(button);
    }

    static void AddStreak(SceneObject preview, WordRegion board, CurrencyStatView apples)
    {
        var badge = new SceneObject("Streak", preview, active: false) { X = -350, Size = new(146, BalancePill.Height) };
        var saver = new SceneObject("Streak saver", preview, active: false) { X = -350, Size = new(ToolSize) };
        var praise = GoldenApplesFeedbackWord.Add(preview);
        praise.Object.Add(new Shaped(shape =>
        {
            praise.Object.Y = shape.Pick(0, 22, 40);
            praise.Object.Scale = new(shape.Pick(0.8f, 1, 1));
        }));
        praise.Destination = apples.CurrencyIcon;
        preview.Add(new WordStreak
        {
            Badge = badge.Add(new BalancePill { Picture = "fire" }),
            Saver = saver.Add(new RoundButton { Picture = "fire" }),
            Praise = praise,
            Effects = board.Behind.Add<GoldenApplesEffectController>(),
        });
    }

    static void AddMessages(SceneObject top, SceneObject preview, WordRegion board)
    {
        var messages = new SceneObject("Messages", preview) { Y = 110 };
        messages.Add(new TZGameplayMessage(messages));
        var compliment = new SceneObject("Compliment", top) { Y = -95 }; // between the balances and the board
        board.Compliment = compliment.Add(new TZCompliment(compliment));
    }

    static void AddDifficulty(SceneObject game, WordRegion board)
    {
        var difficulty = game.Add<DifficultySettingManagerGameplay>();
        board.OnLevelLoaded.Add(difficulty.OnLevelLoaded);
        board.OnLevelComplete.Add(difficulty.OnLevelComplete);
    }

    static Particles AddSparks(SceneObject flying, params SKColor[] tints) =>
        new SceneObject("Sparks", flying).Add(new Particles
        {
            Speed = (120, 420), Life = (0.3f, 0.65f), Size = (8, 20), Sizes = [0.6f, 1, 0], Drag = 3, Tints = tints,
        });

    static void TellFacts(WordRegion board, Pan wheel)
    {
        Facts.Tell("board", () => board.Lines.Select(Read));
        Facts.Tell("missing", () => board.Lines.Where(line => !line.IsShown).Select(line => line.Answer));
        Facts.Tell("golden", () => board.Lines.Where(line => line.IsStarred).Select(line => line.Answer));
        Facts.Tell("extra", () => board.ExtraWords);
        Facts.Tell("letters", () => Enumerable.Range(0, wheel.NumberOfLetters).Select(wheel.GetLetter));
        Facts.Tell("streak", () => WordStreak.CurrentStreak);

        // A number stands for a word of the board.
        Facts.Show("sweep", word => wheel.GetWayOf(
            int.TryParse(word, out var line) ? board.Lines[line - 1].Answer : word.ToUpperInvariant()) ?? []);

        static string Read(LineWord line) => string.Concat(line.Cells.Select(cell => cell.IsShown ? cell.Letter : "."));
    }
}
