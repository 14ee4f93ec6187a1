/*
 * Turns the rows of a LevelData into scene objects and blocks, in rising order of rows. Spawnlevel
 * needs generated rows; it clears everything and builds as far as the second row of words at once.
 * Each SpawnNextSections then adds a stretch up to the next row of words, over several frames, and
 * drops the oldest holder when there are too many. The controller reads Blocks to find what the
 * head meets, and calls HideRow and DisableAvoidText.
 */
using System.Collections;
using Glyphora.Client.Painters;
using static Glyphora.Minigames.SnackBlock.SnakeGridSpaceType;

namespace Glyphora.Minigames.SnackBlock;

/// <summary>
/// Builds the path one stretch after the other, two rows of words ahead of the snake, and removes it behind.
/// </summary>
public sealed class SnakeBlockLevelStreamer(LevelData level) : Component
{
    /// <summary>
    /// Counts holders, not rows of words: the first holder has two stretches, later ones have one.
    /// </summary>
    const int MostSections = 3;

    readonly Queue<(SceneObject Holder, int FirstRow)> sectionHolders = [];
    readonly List<SnakeBlockBlock> blocks = [];
    SceneObject? avoidText;
    /// <summary>
    /// The highest row built so far; SpawnNext goes on from the one after it.
    /// </summary>
    int lastRowSpawned;

    /// <summary>The blocks on the path, the lowest first.</summary>
    public IReadOnlyList<SnakeBlockBlock> Blocks => blocks;

    public void Spawnlevel()
    {
        // A stretch still being built must stop first, or it would go on adding rows to the
        // cleared path.
        StopRoutines();
        Object.DestroyChildren();
        sectionHolders.Clear();
        blocks.Clear();
        lastRowSpawned = 0;

        var holder = AddSection();
        for (var (row, wordRows) = (0, 0); row < level.Rows.Count && wordRows < 2; row++)
            wordRows += SpawnRow(row, holder) ? 1 : 0;
    }

    public void SpawnNextSections() => Run(SpawnNext());

    /// <summary>
    /// Hidden blocks stay in the list until their section is dropped, so readers have to check
    /// IsGone.
    /// </summary>
    public void HideRow(int row)
    {
        foreach (var block in blocks.Where(block => block.Row == row))
            block.Hide();
    }

    public void DisableAvoidText()
    {
        // The plaque may have been destroyed with its section, hence the check. Clearing the field
        // lets later calls do nothing, as the controller calls this at every step of a push
        // against a word.
        avoidText.Alive()?.Fade(0, 0.2f);
        avoidText = null;
    }

    /// <summary>Builds the next stretch, one row in each frame.</summary>
    IEnumerator SpawnNext()
    {
        if (sectionHolders.Count >= MostSections)
        {
            sectionHolders.Dequeue().Holder.Destroy();
            // After the Dequeue, Peek gives the oldest section that remains. Blocks below its
            // first row belonged to the destroyed holder and must not stop the head any more.
            blocks.RemoveAll(block => block.Row < sectionHolders.Peek().FirstRow);
        }

        var holder = AddSection();
        // With the last row of words at 12 and the next at 22, this builds 13 to 22. After the
        // finish it builds nothing.
        while (lastRowSpawned + 1 < level.Rows.Count && !SpawnRow(lastRowSpawned + 1, holder))
            yield return null;
    }

    SceneObject AddSection()
    {
        var holder = new SceneObject($"SectionHolder {lastRowSpawned}", Object);
        // Call this before spawning the section's rows, as its first row is worked out from the
        // last one built.
        sectionHolders.Enqueue((holder, lastRowSpawned + 1));
        return holder;
    }

    /// <returns>Whether it is a row of words.</returns>
    bool SpawnRow(int row, SceneObject holder)
    {
        lastRowSpawned = row;
        var parent = new SceneObject($"RowParent {row}", holder);
        foreach (var (column, type) in level.Rows[row].Index())
            SpawnThing(parent, type, row, column);
        return level.IsWordRow(row);
    }

    /// <summary>Builds what stands in a cell. The gates of the lesson are ordinary ones.</summary>
    void SpawnThing(SceneObject parent, SnakeGridSpaceType type, int row, int column)
    {
        switch (type)
        {
            case WordBlockadeValid or WordBlockadeValidFTUX:
                // Other code compares only with the ordinary type, so the lesson's right gate has
                // to become one to count as right.
                blocks.Add(new(parent, WordBlockadeValid, row, column, Word(0)));
                break;
            case WordBlockadeInvalid or WordBlockadeInvalidFTUX:
                // Wrong words start at index 1, so column 2 shows word 3. The one for the right
                // gate's column stays unused.
                blocks.Add(new(parent, WordBlockadeInvalid, row, column, Word(column + 1)));
                break;
            case BlankFtuxMessage:
                // The plaque is not added to the blocks, so the snake passes it freely.
                avoidText = new SceneObject("Avoid", parent) { Y = row * GardenPath.Unit, Size = new(900, 104) };
                avoidText.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
                new SceneObject("Words", avoidText).Fill(left: 40, right: 40).Add(
                    new Label(Texts.Say("snake_avoid", "Avoid the misspelled words!"), Theme.Skin.OnDark(44)));
                break;
            case not Blank:
                blocks.Add(new(parent, type, row, column));
                break;
        }

        string Word(int index) => level.GetWordForRowColumnIndex(row, index);
    }
}
