namespace Glyphora.Client.Board;

public partial class WordRegion
{
    public virtual void HintClick()
    {
        var line = Lines.Where(line => !line.IsShown).MinBy(line => line.NumLetters);
        line?.ShowHintGetCell();
        CheckGameComplete();
    }
}
