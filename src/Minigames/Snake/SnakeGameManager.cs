/*
 * Lets a tester drive a minigame's outcomes with four buttons. Objective raises a counter that
 * completes the level when it reaches Required, while Win, Fail and Pause act at once.
 * SnakeUIController builds the buttons from the names and actions it is given, and shows the level
 * and the count.
 */
using System.Numerics;

namespace Glyphora.Minigames.Snake;

/// <summary>
/// A game for testers, without anything to play. Its buttons do what playing would do. The catalogue doesn't offer it
/// to players.
/// </summary>
public sealed class SnakeGameManager : Minigame
{
    const int MostObjectives = 20;

    SnakeUIController screen = null!;
    int objectives;

    /// <summary>
    /// Level 0 needs 3 objectives and level 10 needs 13; from level 17 on it stays at 20.
    /// </summary>
    static int Required => Math.Min(MostObjectives, Host.CurrentPlayerLevel + 3);

    public override void Build(SceneObject field) => screen = new(field,
        ("Objective", Count), ("Win", Complete), ("Fail", Lose), ("Pause", () => Host.HandlePauseClicked()));

    /// <summary>
    /// Finds the buttons by the names given to them in Build, so both places must change together.
    /// </summary>
    public override IEnumerable<Vector2> NextTouch(bool toWin) =>
        [Object.FindChild(toWin ? "Objective" : "Fail")!.ToWorld.Translation];

    protected override void StartLevel()
    {
        objectives = 0;
        screen.Show(Host.CurrentPlayerLevel, objectives, Required);
    }

    void Count()
    {
        screen.Show(Host.CurrentPlayerLevel, ++objectives, Required);
        if (objectives >= Required)
            Complete();
    }

    void Complete()
    {
        // The next level is started here only if Win returns false.
        if (!Win())
            StartLevel();
    }
}

public sealed class SnakeUIController
{
    readonly Label level, count;

    public SnakeUIController(SceneObject field, params (string Name, Action Pressed)[] buttons)
    {
        level = Line("Level", "", y: 400);
        count = Line("Count", "", y: 280);
        // Rows go down in steps of 140: 100, -40, -180, -320. Line returns the label, so the
        // Button is added to its parent, the plaque.
        foreach (var (index, (name, pressed)) in buttons.Index())
            Line(name, name, y: 100 - index * 140).Object.Parent!.Add<Button>().Clicked += pressed;

        Label Line(string name, string text, float y)
        {
            var plaque = new SceneObject(name, field) { Y = y, Size = new(440, 104) };
            plaque.Add(new Painting(Client.Painters.Stall.Plaque, margin: 24, state: "plaque"));
            return new SceneObject("Words", plaque).Fill().Add(new Label(text, new(46, Theme.Skin.Chalk)));
        }
    }

    public void Show(int playerLevel, int objectives, int required)
    {
        level.Text = $"Lvl {playerLevel}";
        count.Text = $"{objectives}/{required}";
    }
}
