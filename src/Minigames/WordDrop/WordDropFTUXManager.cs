/*
 * Keeps the state of the lesson and shows its instructions, while WordDropController decides the
 * steps: FirstLevelFTUX when drops begin, SecondLevelFTUX with each odd word after a catch, and
 * EndFTUX once one falls past.
 */
namespace Glyphora.Minigames.WordDrop;

/// <summary>The lesson at the start of every visit: the player catches one word, and lets another fall past.</summary>
public sealed class WordDropFTUXManager
{
    readonly Guide instruction;
    readonly SceneObject ftuxSwipe;

    public WordDropFTUXManager(SceneObject field)
    {
        instruction = new(field);
        instruction.Slip.Anchor = new(0.5f, 1);
        instruction.Slip.Y = -250;
        ftuxSwipe = SwipeHint.Add(field, y: 260);
    }

    /// <summary>
    /// Nothing sets this back, so a continue after the lesson doesn't repeat it.
    /// </summary>
    public bool IsOver { get; private set; }

    public void FirstLevelFTUX()
    {
        ftuxSwipe.IsOn = true;
        instruction.Say(Texts.Say("drop_lesson_catch", "Drag the cone. Catch all that you can eat or drink!"));
    }

    public void SecondLevelFTUX() => instruction.Say(Texts.Say("drop_lesson_dodge", "Let everything else fall past!"));

    public void EndFTUX()
    {
        Log.Note("FTUX done");
        IsOver = true;
        ftuxSwipe.IsOn = false;
        instruction.End();
    }
}
