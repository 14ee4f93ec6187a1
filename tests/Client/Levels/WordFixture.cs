using System.Text.Json;

namespace Glyphora.Client.Tests;

/// <summary>A new game with a handful of words in files of its own, for a player that a test describes.</summary>
public sealed class WordFixture : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("levels-").FullName;
    readonly Context context;

    /// <param name="files">The words to play with, if not those that the test writes.</param>
    public WordFixture(LevelFiles? files = null)
    {
        context = new Context(files ?? new LevelFiles(folder));
        Start();
    }

    public Stage Stage { get; private set; } = null!;

    public GameEcon Econ => App.GetGameEcon();

    public string Language { get => context.ItsLanguage; set => context.ItsLanguage = value; }
    public string Bucket { get => context.ItsBucket; set => context.ItsBucket = value; }
    public int PlayerLevel { get => context.ItsLevel; set => context.ItsLevel = value; }
    public decimal Credits { get => context.ItsCredits; set => context.ItsCredits = value; }
    public GameNames Product { get => context.ItsProduct; set => context.ItsProduct = value; }

    /// <summary>What goes on around the levels.</summary>
    public LevelContext Around => context;

    /// <summary>A live event's level, when there is one.</summary>
    public GameLevel? EventLevel { get => context.EventLevel; set => context.EventLevel = value; }

    public int BooksGranted => context.BooksGranted;

    /// <summary>From the tenth chapter on, every level asks for as many words beyond its board as it may.</summary>
    public void AskForExtraWords()
    {
        Around.ExtraWordLevels = [.. Enumerable.Range(1, 20)];
        App.Player.Properties.LevelsPlayedPostPurchase = Econ.ExtraReqPostPurchaseMin;
    }

    /// <summary>Writes a list with a file for each word length.</summary>
    public WordFixture Words(string list, string words, string bucket = "A")
    {
        foreach (var length in words.Split(' ').GroupBy(word => word.Length))
            Write($"WordGroups/{bucket}/{list}/{length.Key}", JsonSerializer.Serialize(length));
        return this;
    }

    /// <summary>Writes a curve. Each level is its word, then perhaps its answers and its average time.</summary>
    public WordFixture Curve(string name, params string[] levels) =>
        Write($"Levels/android/{name}", JsonSerializer.Serialize(new
        {
            levels = levels.Select((level, i) => level.Split(':') is var parts ? new
            {
                l = WordText.Letters(parts[0]),
                r = parts.ElementAtOrDefault(1) ?? parts[0],
                n = (i + 1).ToString(),
                c_t = parts.ElementAtOrDefault(2),
            } : null),
        }));

    public WordFixture Write(string name, string json)
    {
        var path = Path.Combine(folder, name + ".json");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, json);
        return this;
    }

    /// <summary>Starts the game, or starts it again with what it stored.</summary>
    public void Start()
    {
        if (Stage != null)
            Stage.Settings.Save();
        Stage = new Stage(seed: 1);
        Stage.RememberIn(Path.Combine(folder, "stored"));
        LevelContext.Current = context;
    }

    public void Dispose()
    {
        Stage.Settings.FinishSaves();
        Directory.Delete(folder, recursive: true);
    }

    sealed class Context(LevelFiles files) : LevelContext
    {
        public string ItsLanguage = "en";
        public string ItsBucket = "A";
        public int ItsLevel = 1;
        public decimal ItsCredits;
        public GameNames ItsProduct = GameNames.Glyphora;
        public GameLevel? EventLevel;
        public int BooksGranted;

        public override LevelFiles Files => files;
        public override GameNames Product => ItsProduct;
        public override string Language => ItsLanguage;
        public override bool UseNewLevelGen => ItsLanguage == "en";
        public override string PlayerBucket => ItsBucket;
        public override decimal Credits => ItsCredits;
        public override int PlayerLevel => ItsLevel;
        public override void GrantTargetBook() => BooksGranted++;
        public override GameLevel? CheckEventForGameLevel(GameLevel level) => EventLevel;
    }
}
