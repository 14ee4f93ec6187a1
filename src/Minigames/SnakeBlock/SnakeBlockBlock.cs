using System.Numerics;
using Glyphora.Client.Painters;
using static Glyphora.Minigames.SnackBlock.SnakeGridSpaceType;

namespace Glyphora.Minigames.SnackBlock;

/// <summary>
/// A stone, a crate, a gate with its word, an apple or a piece of the finish. Its measures are in rows.
/// </summary>
public sealed class SnakeBlockBlock
{
    public const float SpriteWidth = 1.5f;

    /// <summary>
    /// Half the size of a block. Neighbours touch, so that the head slides along a row without catching.
    /// </summary>
    static readonly Vector2 Half = new(SpriteWidth / 2, 0.38f);

    readonly SceneObject place;
    readonly SceneObject? gate;
    readonly Label? wordText;

    public SnakeBlockBlock(SceneObject parent, SnakeGridSpaceType type, int row, int column, string word = "")
    {
        MyType = type;
        Row = row;
        At = new(ColumnX(column), row);
        place = new SceneObject($"{type}", parent) { Position = At * GardenPath.Unit };
        place.Size = 2 * Half * GardenPath.Unit;
        switch (type)
        {
            case Obstacle:
                var isCrate = parent.Stage.Dice.Next(2) == 0;
                place.Add(new Painting(
                    isCrate ? GardenPath.PaintCrates : GardenPath.PaintStones, margin: 30, ("block", isCrate)));
                break;
            case FoodSpace:
                place.Size = new(104);
                place.Add(new Artwork { Name = "snake-apple" });
                break;
            case FinishLine:
                place.Add(new Painting(GardenPath.PaintFinish, state: "finish"));
                break;
            default:
                gate = new SceneObject("Gate", place) { Pivot = new(0, 0.5f), X = -place.Width / 2, Size = place.Size };
                gate.Add(new Painting(GardenPath.PaintGate, margin: 30, state: "gate"));
                wordText = Write(word, gate);
                break;
        }
    }

    public SnakeGridSpaceType MyType { get; }

    public int Row { get; }

    public Vector2 At { get; }

    public string Word => wordText?.Text ?? "";

    public bool IsWord => wordText != null;

    public bool IsSolid => !IsGone && (IsWord || MyType == Obstacle);

    public bool IsGone { get; private set; }

    public static float ColumnX(int column) => (column - 1.5f) * SpriteWidth;

    public static Label Write(string word, SceneObject sign) => new SceneObject("Word", sign).Fill(left: 18, right: 18)
        .Add(new Label(word, Theme.Skin.Heading with { Size = 50 }) { Wraps = false, SmallestFit = 0.65f });

    /// <summary>How far a circle can go along an axis before it touches; infinity if it never does.</summary>
    /// <param name="way">The direction, as a vector of length 1: up, left or right.</param>
    public float Cast(Vector2 from, float radius, Vector2 way)
    {
        var (along, across) = (Vector2.Abs(way), Vector2.One - Vector2.Abs(way));
        var ahead = Vector2.Dot(At - from, way);
        var aside = Math.Max(0, Vector2.Dot(Vector2.Abs(At - from) - Half, across));
        return ahead <= 0 || aside >= radius
            ? float.PositiveInfinity
            : ahead - Vector2.Dot(Half, along) - MathF.Sqrt(radius * radius - aside * aside);
    }

    /// <returns>Whether no letter is left.</returns>
    public bool RemoveLastLetter()
    {
        wordText!.Text = Word[..^1];
        return Word == "";
    }

    public void Shudder() => place.PunchPosition(new(0, 12), seconds: 0.25f, vibrato: 8);

    /// <summary>
    /// Removes the block, which stops nothing from now on. A gate swings open, the right one with sparks.
    /// </summary>
    public void Hide()
    {
        IsGone = true;
        if (gate == null)
        {
            place.Grow(0, 0.15f, Ease.InBack);
            return;
        }

        var isRight = MyType == WordBlockadeValid;
        gate.Turn(80, isRight ? 0.5f : 0.7f, Ease.OutBack);
        gate.Fade(0, isRight ? 0.4f : 0.25f).After(isRight ? 0.4f : 0);
        if (isRight)
            Sparks.Burst(place, reach: 2);
    }
}
