using System.Numerics;

namespace Glyphora.Minigames.WordDrop;

/// <summary>Scoops fall, each with a word. Food has to be caught, a level each; all else must fall past.</summary>
public sealed class WordDropManager : Minigame
{
    const int StartingLives = 3;

    readonly string[][] parsedWordData = Json.Read<string[][]>(MinigameFiles.Read("worddrop", "word_data"))!;
    readonly RandomSet randomSet = new();
    WordDropUIController screen = null!;
    int playerLives;

    public WordDropController WordDropController { get; private set; } = null!;

    public IceCreamController IceCreamController { get; private set; } = null!;

    /// <summary>Caught in this visit, whatever has fallen off since.</summary>
    public int PlayerScoops { get; private set; }

    /// <summary>A window stops the scoops in the very frame that has opened it.</summary>
    public bool IsPaused => Host.IsWaiting;

    /// <summary>Seconds for a whole fall.</summary>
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

    /// <summary>Under the next scoop, or to the far side of it.</summary>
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

    /// <summary>A word that belongs is on the cone.</summary>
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

    /// <summary>Scoops fall on from level to level, so this comes once a visit.</summary>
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
