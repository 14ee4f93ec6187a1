namespace Glyphora.Client.Tests;

/// <summary>A level of five words, with the managers of the features that take part.</summary>
public abstract class GuestFixture : BoardFixture
{
    protected static GameEcon Econ => App.GetGameEcon();

    protected static PlayerProperties Record => Player.Properties;

    /// <summary>After a restart, too.</summary>
    protected void StartManagers()
    {
        new SceneObject("Managers", Stage.Scenes.Lasting.Ground)
            .Add(new TZManagerLoader { Managers = [.. Managers.AtStart] });
        AsyncExecution.StopAllExecution(); // nobody asks a server
        Frames(2);
    }

    protected void PlayLevel(int level) => Play("CATSR", "ACT|CAT|CARS|CART|CARTS", extra: "ARC", playerLevel: level);

    protected static void Find(params IEnumerable<string> words) => words.ToList().ForEach(Board.CheckAnswer);

    protected void Solve()
    {
        Find(Board.Lines.Where(line => !line.IsShown).Select(line => line.Answer));
        Until(() => MainController.Instance!.IsGameComplete);
    }
}
