namespace Glyphora.Client;

/// <summary>
/// A painting of a text, which scripts can read. Paintings that show more besides add it to the state.
/// </summary>
public abstract class TextPainting : Painting, IText
{
    public string Text
    {
        get;
        set => Change(ref field, value);
    } = "";

    protected override object? State => Text;
}
