using System.Numerics;

namespace Glyphora.Client.Tests;

/// <summary>A level in its scene, played by sweeping over the wheel.</summary>
public abstract class BoardFixture : GameFixture
{
    protected static WordRegion Board => WordRegion.Instance!;

    protected static Player Player => App.Player;

    /// <summary>The board as one reads it: "CAT D.. ....".</summary>
    protected static string Reading =>
        Facts.Ask("board", out var lines) ? string.Join(' ', (IEnumerable<string>)lines!) : "";

    protected void Play(string letters, string answers, string extra = "", int playerLevel = 30)
    {
        Player.Level = playerLevel;
        Player.SaveState();
        PlayingLevel.SetLevel(GameplayMode.NormalProgression, new()
        {
            Word = letters,
            Answers = answers,
            ExtraWords = extra,
            Language = "en",
            PlayerLevel = playerLevel,
        });
        Open();
    }

    /// <summary>Opens the scene with the level that the player was in.</summary>
    protected void Open()
    {
        Stage.Scenes.Add("Game", GameScene.Build);
        var scene = Stage.Scenes.Load("Game", single: true);
        Until(() => scene.IsOver && Pan.Instance is { Group.ReceivesTouches: true });
    }

    protected void Sweep(string word)
    {
        var way = Facts.Way("sweep", word)!.Select(Stage.Screen.ToPixels).ToArray();
        Assert.NotEmpty(way);
        Touch(way);
        Seconds(0.1);
    }

    /// <summary>Spells a word and keeps the finger on its last letter.</summary>
    /// <param name="pace">The number of frames from one letter to the next.</param>
    protected void Spell(string word, int pace = 10)
    {
        var kind = InputKind.Down;
        foreach (var point in Facts.Way("sweep", word)!.Select(Stage.Screen.ToPixels))
        {
            Stage.Input.Add(new(kind, point, 1));
            Frames(pace);
            kind = InputKind.Move;
        }
    }

    /// <summary>Lifts the finger from the last letter of a word that was spelled.</summary>
    protected void Release(string word)
    {
        Stage.Input.Add(new(InputKind.Up, Stage.Screen.ToPixels(Facts.Way("sweep", word)!.Last()), 1));
        Frames(1);
    }

    protected void Touch(params Vector2[] way)
    {
        Stage.Input.Add(new(InputKind.Down, way[0], 1));
        foreach (var point in way)
        {
            Stage.Input.Add(new(InputKind.Move, point, 1));
            Frames(1);
        }

        Stage.Input.Add(new(InputKind.Up, way[^1], 1));
        Frames(1);
    }
}
