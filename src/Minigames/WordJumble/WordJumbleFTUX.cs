namespace Glyphora.Minigames.WordJumble;

/// <summary>The lesson, which leads through one word. Only the letter at which the hand points can be tapped.</summary>
public static class WordJumbleFTUX
{
    public static void Init(WordJumbleWordArea area, Guide guide)
    {
        area.IsGuided = true;
        area.OnLetterSubmitted += SetHand;
        area.OnWordComplete += guide.End;
        guide.Say(Texts.Say("word_jumble_lesson", "Put the letters in order. All words belong to the theme."));
        SetHand();

        void SetHand()
        {
            if (area.AnswerArea.FirstEmpty is not { } slot)
                return;

            var curTile = area.InputArea.Free(area.AnswerArea.Answer[slot.Index])!;
            area.InputArea.AllowOnly(curTile);
            guide.Point(curTile.Object, flashes: true);
        }
    }
}
