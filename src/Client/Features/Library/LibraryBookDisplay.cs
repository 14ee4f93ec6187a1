using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Library;

/// <summary>Shows the front cover of a book.</summary>
public class LibraryBookDisplay : Painting, IText
{
    public LibraryBookDisplay() => Margin = 28;

    public BookInfo? GetBookInfo { get; private set => Change(ref field, value); }

    /// <summary>The text on the cover while there is no book to show.</summary>
    public string Sign { get; set => Change(ref field, value); } = "?";

    public string Text => GetBookInfo?.Title ?? Sign;

    protected override object State => ("cover", GetBookInfo?.SKU ?? Sign);

    public static Vector2 SizeFor(float width) => new(width, width * BookCover.Height / BookCover.Width);

    public static LibraryBookDisplay Add(SceneObject parent, float width, Vector2 position = default) =>
        new SceneObject("Book", parent) { Size = SizeFor(width), Position = position }.Add(new LibraryBookDisplay());

    /// <summary>
    /// The name of the book's collection and how many of its books the player has, such as "Sea Voyages 3/8".
    /// </summary>
    public static string CollectionText(BookInfo book, bool showCompletedState) =>
        $"{BookList.NameOf(book.Collection)} " +
        TheLibraryLogic.GetProgressForCollection(book.Collection, showCompletedState);

    public void Setup(BookInfo? book) => GetBookInfo = book;

    /// <summary>Lets the stars on the cover glitter from now on.</summary>
    public void Glitter()
    {
        foreach (var star in BookCover.Stars(GetBookInfo!.Rarity))
        {
            var anchor = new Vector2(star.X / BookCover.Width, 1 - star.Y / BookCover.Height);
            new SceneObject("Glitter", Object) { Anchor = anchor, IsCalm = true }
                .Add(new Particles((canvas, box) => Sparkle.Paint(canvas, box.Centre, box.Width / 2))
                {
                    Rate = 3,
                    Duration = float.MaxValue,
                    Speed = (30, 110),
                    Life = (0.6f, 1.1f),
                    Size = (30, 64),
                    Sizes = [0.3f, 1, 0],
                })
                .Play();
        }
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (GetBookInfo is { } book)
            BookCover.Paint(canvas, look, box, book);
        else
            BookCover.Blank(canvas, look, box, Sign);
    }
}
