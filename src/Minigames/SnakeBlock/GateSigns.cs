namespace Glyphora.Minigames.SnackBlock;

/// <summary>
/// Shows the words of the next gates ahead in a low window, where little of the path can be seen. The signs hang from
/// the hedge until the gates come out below it, so that a player has as long to read them as in the usual window.
/// </summary>
public sealed class GateSigns
{
    /// <summary>
    /// How many rows ahead of the head the signs appear. The usual window shows the gates themselves from there on.
    /// </summary>
    const float ReadingDistance = 6.5f;

    const float Height = 80, BelowBar = 62;

    readonly SceneObject field, signs;
    readonly Label[] words;
    int? shownRow;

    public GateSigns(SceneObject field)
    {
        this.field = field;
        signs = new SceneObject("Signs", field, active: false) { Anchor = new(0.5f, 1), Y = -BelowBar };
        words = [.. Enumerable.Range(0, LevelData.Columns).Select(AddSign)];
    }

    /// <param name="head">The row of the snake's head.</param>
    /// <param name="lowerEdge">How far up the path the view begins, in units of the canvas.</param>
    public void Follow(IReadOnlyList<SnakeBlockBlock> blocks, float head, float lowerEdge)
    {
        var next = blocks.FirstOrDefault(block => block is { IsWord: true, IsGone: false })?.Row;
        var isHidden = next * GardenPath.Unit - lowerEdge > field.Height - BelowBar;
        var row = isHidden && next - head < ReadingDistance ? next : null;
        if (row != shownRow)
            Show(blocks, row);
    }

    void Show(IReadOnlyList<SnakeBlockBlock> blocks, int? row)
    {
        shownRow = row;
        signs.IsOn = row != null;
        foreach (var (word, gate) in words.Zip(blocks.Where(block => block.Row == row)))
        {
            word.Text = gate.Word;
            word.Object.Parent!.Grow(1, 0.15f, Ease.OutBack, from: 0);
        }
    }

    Label AddSign(int column)
    {
        var sign = new SceneObject("Sign", signs)
        {
            X = SnakeBlockBlock.ColumnX(column) * GardenPath.Unit,
            Size = new(SnakeBlockBlock.SpriteWidth * GardenPath.Unit, Height),
        };
        sign.Add(new Painting(GardenPath.PaintSign, margin: 20, state: "gate's sign"));
        return SnakeBlockBlock.Write("", sign);
    }
}
