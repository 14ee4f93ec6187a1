using System.Numerics;
using Glyphora.Client.Ui;
using LineIcon = Glyphora.Client.Ui.Painters.LineIcon;

namespace Glyphora.Client.Board;

/// <summary>A level: balances above, then the board, the word as it is spelled, the wheel, and the tools around it.</summary>
public static class GameScene
{
    const float Margin = 67, TopRow = -72;
    const float BoardWidth = 1000;
    const float WheelHeight = 760, ToolSize = 136, ToolX = 436;

    public static void Build(Scene scene)
    {
        new SceneObject("Landscape").Add(new Landscape());
        var game = new SceneObject("Game").Fill();
        game.Add<BackButtonSceneController>();

        var top = new SceneObject("Top", game) { AnchorMin = new(0, 1), AnchorMax = Vector2.One, Y = TopRow };
        var back = AddBack(top);

        var layout = new SceneObject("Level", game).Fill();
        var board = AddBoard(layout);
        var wheel = new SceneObject("Wheel", layout) { Anchor = new(0.5f, 0) };
        wheel.Add(new Shaped(shape =>
        {
            wheel.Size = new(WheelHeight * shape.Pick(274, 350, 350) / 350);
            wheel.Y = shape.Pick(318, 440, 500);
        }));
        var pan = wheel.Add(new Pan(wheel));

        var tools = new SceneObject("Tools", layout) { Anchor = new(0.5f, 0) };
        var basket = AddTool(tools, "Extra words", new() { Picture = "basket" }, side: -1, up: 1);
        AddTool(tools, "Shuffle", new() { Icon = LineIcon.Shuffle }, side: -1, up: -1).Clicked += pan.Shuffle;
        var bulb = AddTool(tools, "Hint", new() { Picture = "light-bulb" }, side: 1, up: -1);
        bulb.Object.Add(new TZHintButton(bulb.Object, bulb));

        var preview = new SceneObject("Preview", layout) { Anchor = new(0.5f, 0) };
        preview.Add(new Shaped(shape => preview.Y = shape.Pick(318 + 274 + 70, 440 + 350 + 70, 500 + 350 + 70)));
        preview.Add(new TextPreview(preview));

        var flying = new SceneObject("Flying", game).Fill();
        flying.Add(new MonoUtils { TextFlyTransform = flying });
        flying.Add(new TZGameplayMessage(flying));

        game.Add(new ExtraWord { Basket = basket.Object });
        game.Add<WordStreak>();
        game.Add<HintFeatureManager>();
        game.Add(new MainController { CloseButton = back, MainLayoutCanvasGroup = layout.Add(new Group()) });
        new SceneObject("Popups").Add<TZWindowManager>();
        TellFacts(board, pan);
    }

    static RoundButton AddBack(SceneObject top)
    {
        var back = new SceneObject("Back", top) { Anchor = new(0, 0.5f), X = Margin, Size = new(88) }
            .Add(new RoundButton { Icon = LineIcon.Back });
        back.Clicked += () => App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Lobby);
        return back;
    }

    static WordRegion AddBoard(SceneObject layout)
    {
        var place = new SceneObject("Board", layout) { Anchor = new(0.5f, 1) };
        place.Add(new Shaped(shape =>
        {
            place.Size = new(BoardWidth, shape.Pick(470, 760, 1000));
            place.Y = -shape.Pick(476, 612, 740);
        }));
        return place.Add(new WordRegion(place) { Compliment = place.Add(new TZCompliment(place)) });
    }

    /// <param name="side">-1 is left of the wheel, 1 right of it.</param>
    /// <param name="up">1 is above its middle, -1 below.</param>
    static RoundButton AddTool(SceneObject tools, string name, RoundButton button, int side, int up)
    {
        var place = new SceneObject(name, tools) { X = side * ToolX, Size = new(ToolSize) };
        place.Add(new Shaped(shape => place.Y = shape.Pick(318, 440, 500) + up * shape.Pick(205, 295, 295)));
        return place.Add(button);
    }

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
