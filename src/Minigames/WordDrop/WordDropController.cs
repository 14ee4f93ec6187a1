namespace Glyphora.Minigames.WordDrop;

/// <summary>Lets the scoops fall: a group of words after the other, four of each. Its first is the odd one.</summary>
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

    /// <summary>The lowest first.</summary>
    public IReadOnlyList<WordScoopBehavior> Falling => falling;

    public void BeginDrops()
    {
        ftuxManager.FirstLevelFTUX();
        ResetDrops();
    }

    /// <summary>If it isn't over.</summary>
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
        (ftuxCounter, nextTime) = (0, FirstSeconds);
        NextGroup();
    }

    void NextGroup()
    {
        (myWords, counter) = (game.GetNextLevelData(), 0);
        randomSet.Clear();
        randomSet.AddIntRange(0, myWords.Length - 1);
    }

    /// <summary>Words that belong until one is caught, and then odd ones until one is let go.</summary>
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
        var (across, flavour) = (Stage.Dice.NextSingle() - 0.5f, Stage.Dice.Next(IceCream.Flavours));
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
