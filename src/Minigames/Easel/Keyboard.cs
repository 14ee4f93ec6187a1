using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>Enamel letters in rows, on a board that is just large enough for them.</summary>
public sealed class Keyboard : Component
{
    const float Gap = 10, Rim = 22;

    readonly List<LetterKey> keys = [];
    readonly List<SceneObject> hollows = [];
    int columns = 1, rows = 1;

    public event Action<LetterKey>? Tapped;

    /// <summary>The numbers of keys that fill their rows.</summary>
    public static IReadOnlyList<int> Layouts { get; } = [8, 10, 12, 14, 16, 18, 21];

    public IReadOnlyList<LetterKey> Keys => keys;

    /// <summary>The size of a key where there is enough room.</summary>
    public float IdealSize { get; set; } = 133;

    /// <summary>The least number of hollows for keys. With fewer letters, the others stay empty.</summary>
    public int LeastSlots { get; set; }

    /// <summary>The room that the board may take.</summary>
    public Vector2 Room
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    } = new(1040, 440);

    public static Keyboard Add(SceneObject parent, bool onBoard = true)
    {
        var place = new SceneObject("Keys", parent);
        if (onBoard)
            place.Add(new Painting(PaintBoard, margin: 50, state: "keys' board"));
        return place.Add<Keyboard>();
    }

    /// <summary>How many letters there are to choose from. The further the player has come, the more.</summary>
    public static int KeysAt(int level) => level switch
    {
        <= 25 => 8,
        <= 75 => 10,
        <= 125 => 12,
        <= 200 => 14,
        <= 300 => 16,
        <= 400 => 18,
        _ => 21,
    };

    public static int ColumnsFor(int keys) => keys switch
    {
        8 or 16 => 8,
        10 => 5,
        12 or 18 => 6,
        _ => 7,
    };

    /// <param name="perRow">How many keys a row has. Null chooses a number that fills the rows.</param>
    public void Lay(IReadOnlyList<char> letters, int? perRow = null)
    {
        Object.DestroyChildren();
        keys.Clear();
        hollows.Clear();
        var slots = Math.Max(letters.Count, LeastSlots);
        columns = perRow ?? ColumnsFor(slots);
        rows = (slots + columns - 1) / columns;
        for (var i = 0; i < slots; i++)
        {
            hollows.Add(new($"Slot_{i}", Object));
            hollows[i].Add(new Painting(PaintHollow, state: "key's hollow"));
        }

        foreach (var (hollow, letter) in hollows.Zip(letters))
        {
            var key = LetterKey.Add(hollow, letter);
            key.Clicked += () => Tapped?.Invoke(key);
            key.Object.Parent!.Grow(1, 0.25f, Ease.OutBack, from: 0.6f);
            keys.Add(key);
        }

        Arrange();
    }

    /// <summary>The first unused key with this letter.</summary>
    public LetterKey? Free(char letter) => keys.Find(key => key.Letter == letter && !key.IsUsed);

    /// <summary>Lights one key, and allows no other to be tapped. Null allows all unused keys again.</summary>
    public void AllowOnly(LetterKey? allowed)
    {
        foreach (var key in keys)
        {
            key.IsInteractable = allowed == null ? !key.IsUsed : key == allowed;
            key.IsLit = key == allowed;
        }
    }

    void Arrange()
    {
        var grid = new Vector2(columns, rows);
        var most = (Room - new Vector2(2 * Rim - Gap)) / grid - new Vector2(Gap);
        var size = MathF.Floor(Math.Min(IdealSize, Math.Min(most.X, most.Y)));
        Object.Size = grid * (size + Gap) + new Vector2(2 * Rim - Gap);
        foreach (var (i, hollow) in hollows.Index())
        {
            hollow.Size = new(size);
            hollow.Position = new Vector2(i % columns - (columns - 1) / 2f, (rows - 1) / 2f - i / columns) *
                (size + Gap);
        }
    }

    static void PaintBoard(SKCanvas canvas, Look look, SKRect box) =>
        Client.Painters.Card.Paint(canvas, look, box, frame: 10, corner: 46);

    static void PaintHollow(SKCanvas canvas, Look look, SKRect box)
    {
        using var hollow = Shapes.Rounded(box.Shrunk(4), box.Width * 0.22f);
        Surfaces.Inset(canvas, look, hollow);
    }
}
