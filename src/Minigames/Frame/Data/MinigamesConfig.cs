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
    /// <summary>The key of its stored progress, and of its level in the knobs.</summary>
    public string Id { get; init; } = "";

    /// <summary>For the books. The player reads <see cref="Title"/>.</summary>
    public string Name { get; init; } = "";

    public string Scene { get; init; } = "";

    /// <summary>Its picture in the fair's own bundle.</summary>
    public string Sprite { get; init; } = "";

    /// <summary>Its bundle, and its section of the tuning.</summary>
    public string DlcPack { get; init; } = "";

    /// <summary>Links name it by this, and it decides what a continue promises.</summary>
    public int DeeplinkIndex { get; init; }

    public bool Enabled { get; init; } = true;

    /// <summary>The knobs' word holds, unless it is negative.</summary>
    public int UnlockLevel
    {
        get => Json.As<int>(App.GetGameEcon().MinigameUnlockLevels?.GetValueOrDefault(Id)) is >= 0 and var tuned
            ? tuned
            : field;
        init;
    }

    public string Title => Localization.Localize($"fair_{DlcPack}", Name);

    /// <summary>Until its bundle is there, the tent stands for it.</summary>
    public string Picture => Bundles.PictureOr(Bundles.Framework, Sprite) ?? Tent.Picture;
}
