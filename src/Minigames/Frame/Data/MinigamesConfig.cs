namespace Glyphora.Minigames;

/// <summary>The catalogue of the fair's games, in the order in which they are listed.</summary>
public sealed class MinigamesConfig
{
    public static MinigamesConfig Current => Stage.One<MinigamesConfig>();

    public IReadOnlyList<MiniGame> Minigames { get; } =
        Json.Read<List<MiniGame>>(Stage.Resources.Text("game/features/fair/catalogue")) ?? [];

    public IEnumerable<MiniGame> Enabled => Minigames.Where(game => game.Enabled);

    public MiniGame? GetMiniGameById(string id) => Minigames.FirstOrDefault(game => game.Id == id);

    public MiniGame? GetMiniGameByIndex(int index) => Minigames.FirstOrDefault(game => game.DeeplinkIndex == index);
}

public sealed record MiniGame
{
    /// <summary>The key under which the progress is stored, and under which the knobs have the unlock level.</summary>
    public string Id { get; init; } = "";

    /// <summary>The name for the analytics. The player reads <see cref="Title"/>.</summary>
    public string Name { get; init; } = "";

    public string Scene { get; init; } = "";

    /// <summary>The name of the game's picture in the bundle of the fair.</summary>
    public string Sprite { get; init; } = "";

    /// <summary>The name of the game's bundle, and of its section in the tuning.</summary>
    public string DlcPack { get; init; } = "";

    /// <summary>
    /// The number by which links name the game. It also decides what the window for a continue promises.
    /// </summary>
    public int DeeplinkIndex { get; init; }

    public bool Enabled { get; init; } = true;

    /// <summary>The level at which the game unlocks. The value of the knobs counts, unless it is negative.</summary>
    public int UnlockLevel
    {
        get => Json.As<int>(App.GetGameEcon().MinigameUnlockLevels?.GetValueOrDefault(Id)) is >= 0 and var tuned
            ? tuned
            : field;
        init;
    }

    public string Title => Localization.Localize($"fair_{DlcPack}", Name);

    /// <summary>The game's picture. Until the bundle is there, a tent takes its place.</summary>
    public string Picture => Bundles.PictureOr(Bundles.Framework, Sprite) ?? Tent.Picture;
}
