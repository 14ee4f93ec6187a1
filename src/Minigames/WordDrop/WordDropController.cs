namespace Glyphora.Minigames.WordDrop;

/// <summary>
/// Lets the scoops fall: four words of one group, then four of the next. In each group, the first word is the one that
/// doesn't belong.
/// </summary>
public sealed class WordDropController(WordDropManager game, SceneObject world, WordDropFTUXManager ftuxManager)
    : Component
{
    const float FirstSeconds = 5, LessonSeconds = 7;
    const int DropsInAGroup = 4;

    readonly SceneObject dropHolder = new SceneObject("Drops", world).Fill();
    readonly List<WordScoopBehavior> falling = [];
    readonly RandomSet randomSet = new();
    string[] myWords = [];
    int counter, ftuxCounter;
    float timer, nextTime = float.PositiveInfinity;

    /// <summary>The scoops that are falling, the lowest first.</summary>
    public IReadOnlyList<WordScoopBehavior> Falling => falling;

    public void BeginDrops()
    {
        ftuxManager.FirstLevelFTUX();
        ResetDrops();
    }

    /// <summary>Starts the lesson again, if it isn't over.</summary>
    public void RestartFTUX()
    {
        if (!ftuxManager.IsOver)
            ResetDrops();
    }

    public void Remove(WordScoopBehavior scoop)
    {
        falling.Remove(scoop);
        scoop.Object.Destroy();
    }

    protected override void OnUpdate()
    {
        for (var i = falling.Count - 1; i >= 0 && !game.IsPaused; i--)
            Fall(falling[i]);
        if (game.IsPaused || (timer += Stage.Clock.Delta) <= nextTime)
            return;

        if (ftuxManager.IsOver)
        {
            CreateWordScoop(randomSet.Roll());
            nextTime = game.LevelSpeed * (0.5f + Stage.Dice.NextSingle() / 2);
        }
        else
        {
            CreateFTUXScoop();
        }

        timer = 0;
        if (++counter >= DropsInAGroup)
            NextGroup();
    }

    void ResetDrops()
    {
        ftuxCounter = 0;
        nextTime = FirstSeconds;
        NextGroup();
    }

    void NextGroup()
    {
        myWords = game.GetNextLevelData();
        counter = 0;
        randomSet.Clear();
        randomSet.AddIntRange(0, myWords.Length - 1);
    }

    /// <summary>
    /// Drops a word of the lesson. Until one is caught these are words that belong, and then odd ones until one falls
    /// past.
    /// </summary>
    void CreateFTUXScoop()
    {
        var belongs = game.PlayerScoops == 0;
        if (!belongs)
            ftuxManager.SecondLevelFTUX();

        var position = belongs ? 1 + ftuxCounter++ % (myWords.Length - 1) : 0;
        Log.Note($"FTUX {(belongs ? "correct" : "incorrect")} word: {myWords[position]}");
        CreateWordScoop(position);
        nextTime = LessonSeconds;
    }

    void CreateWordScoop(int position)
    {
        var across = Stage.Dice.NextSingle() - 0.5f;
        var flavour = Stage.Dice.Next(IceCream.Flavours);
        falling.Add(new(dropHolder, across, game.LevelSpeed, myWords[position], isCorrect: position != 0, flavour));
    }

    void Fall(WordScoopBehavior scoop)
    {
        var from = scoop.At.Y;
        scoop.Fall(Stage.Clock.Delta);
        if (!game.IceCreamController.Catch(scoop, from) && scoop.IsDown)
            DestroyAndCheck(scoop);
    }

    void DestroyAndCheck(WordScoopBehavior scoop)
    {
        Remove(scoop);
        if (scoop.IsCorrect)
            game.HandleFail();
        else if (!ftuxManager.IsOver)
            ftuxManager.EndFTUX();
    }
}
