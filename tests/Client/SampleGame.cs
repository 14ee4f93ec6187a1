/*
 * Keeps its one balance in Stage.Settings and nowhere else, so a restarted game shows whatever was
 * saved last. Open publishes the balance to scripts, ties saving to the stage's Quitting event,
 * then registers and loads the scene that Build fills.
 */
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Client.Tests;

/// <summary>A game of one button, to try the player on: each press on it brings a coin.</summary>
sealed class SampleGame : IGame
{
    const string Coins = "coins";

    /// <summary>What else a press does.</summary>
    public Action? Picked { get; init; }

    static int Balance
    {
        get => Stage.Settings.GetInt(Coins);
        set => Stage.Settings.SetInt(Coins, value);
    }

    public void Open(Stage stage, Options options, World world)
    {
        // A function rather than a value, so that a script sees the balance of the moment it asks.
        Facts.Tell(Coins, () => Balance);
        Facts.Tell("stored", key => Stage.Settings.GetInt(key));
        stage.Quitting += Stage.Settings.Save;
        stage.Scenes.Add("Garden", Build);
        stage.Scenes.Load("Garden", single: true);
    }

    /// <summary>
    /// The cast unboxes, so anything but an int throws.
    /// </summary>
    public void Give(string key, object value) => Stage.Settings.SetInt(key, (int)value);

    public void End()
    {
    }

    public void Serve(bool isUp)
    {
    }

    public void Offer(string tuning)
    {
    }

    void Build(Scene scene)
    {
        var style = new TextStyle(64, SKColors.White);
        var title = new SceneObject("Title", scene.Ground) { Position = new(0, 700), Size = new(900, 100) };
        var balance = title.Add(new Label($"{Balance} coins", style));

        var tree = new SceneObject("Apple tree", scene.Ground) { Position = new(0, -200), Size = new(500, 160) };
        var green = new SKPaint { Color = SKColors.Green };
        tree.Add(new Painted((canvas, box) => canvas.DrawRoundRect(box, 60, 60, green)));
        new SceneObject("Text", tree).Fill().Add(new Label("PICK", style));
        var button = tree.Add(new Button());
        button.Clicked += () => balance.Text = $"{++Balance} coins";
        // Added after the counting handler, so Picked finds the new coin already in the settings.
        button.Clicked += Picked;
    }
}
