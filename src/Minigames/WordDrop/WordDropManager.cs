using System.Numerics;

namespace Glyphora.Minigames.WordDrop;

/// <summary>
/// A game in which scoops fall, each with a word. Food and drink have to be caught, and each counts as a level. All
/// else must fall past.
/// </summary>
public sealed class WordDropManager : Minigame
{
    const int StartingLives = 3;

    readonly string[][] parsedWordData = Json.Read<string[][]>(MinigameFiles.Read("worddrop", "word_data"))!;
    readonly RandomSet randomSet = new();
    WordDropUIController screen = null!;
    int playerLives;

    public WordDropController WordDropController { get; private set; } = null!;

    public IceCreamController IceCreamController { get; private set; } = null!;

    /// <summary>How many scoops were caught in this visit, including those that have fallen off since.</summary>
    public int PlayerScoops { get; private set; }

    /// <summary>Whether the scoops stand still. They do so in the very frame in which a window opens.</summary>
    public bool IsPaused => Host.IsWaiting;

    /// <summary>How many seconds a scoop takes to fall.</summary>
    public float LevelSpeed => 5.5f * MathF.Pow(0.99960566f, Host.CurrentPlayerLevel);

    public override int? LivesLeft => playerLives;

    public override Handling Handling => Handling.Steered;

    public override void Build(SceneObject field)
    {
        screen = new(field);
        IceCreamController = screen.World.Add(new IceCreamController(this, screen.World));
        WordDropController = screen.World.Add(new WordDropController(this, screen.World, new(field)));
        screen.InputEventsHandler.HandleDragAction += IceCreamController.HandleHorizInput;
        if (CompanyDevices.Instance.CompanyDevice)
            screen.AddLifeButtons(HandleFail, AddLife);
    }

    /// <summary>Steers the cone below the next scoop, or away from it.</summary>
    public override IEnumerable<Vector2> NextTouch(bool toWin)
    {
        var cone = IceCreamController.At;
        if (WordDropController.Falling.FirstOrDefault(scoop => !IceCreamController.HasPassed(scoop)) is not { } next)
            return [];

        var goal = next.IsCorrect == toWin ? next.At.X : next.At.X > 0 ? next.At.X - 2 : next.At.X + 2;
        return new[] { cone, cone with { X = goal } }.Select(point => screen.World.AtWorld(point * IceCream.Unit));
    }

    public override void OnQuit() => Host.HandleHomeClicked();

    public string[] GetNextLevelData()
    {
        if (randomSet.Count == 0)
            randomSet.Reset();
        return parsedWordData[randomSet.Roll()];
    }

    /// <summary>Called when a word that belongs is caught.</summary>
    public void AddScoop()
    {
        screen.UpdateScoopsDisplay(++PlayerScoops);
        MinigameAudioController.PlayGameSpecificSound("Scoop");
        Win();
    }

    public void HandleFail()
    {
        screen.UpdateLivesDisplay(--playerLives);
        IceCreamController.DeleteWordScoops();
        MinigameAudioController.PlayGameSpecificSound("ScoopLost");
        if (playerLives <= 0)
            Lose();
    }

    public void AddLife() => screen.UpdateLivesDisplay(++playerLives);

    /// <summary>
    /// Starts the game. This happens once in a visit, because the scoops go on falling from level to level.
    /// </summary>
    protected override void StartLevel()
    {
        randomSet.AddIntRange(0, parsedWordData.Length - 1);
        screen.UpdateLivesDisplay(playerLives = StartingLives);
        screen.UpdateScoopsDisplay(0);
        WordDropController.BeginDrops();
    }

    protected override void OnContinue()
    {
        IceCreamController.DeleteWordScoops();
        screen.UpdateLivesDisplay(playerLives = StartingLives);
        WordDropController.RestartFTUX();
    }

    protected override void OnRestart() => OnContinue();

    protected override void OnCheckpointRankUpContinue()
    {
    }

    protected override void OnKey(Key key)
    {
        if (key == Key.T && CompanyDevices.Instance.CompanyDevice)
            IceCreamController.AddTail($"{IceCreamController.Count}", flavour: null);
    }
}
