namespace Glyphora.Minigames.SnackBlock;

/// <summary>
/// A low window shows little of the path. There the signs of the next gates hang from the hedge until the gates come
/// out below it, so that a player has as long to read them as in the usual window.
/// </summary>
public sealed class GateSigns
{
    /// <summary>In rows from the head. The usual window shows the gates themselves from here on.</summary>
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

    /// <param name="head">Its row.</param>
    /// <param name="lowerEdge">How far up the path the view begins, in design units.</param>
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
        (shownRow, signs.IsOn) = (row, row != null);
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
