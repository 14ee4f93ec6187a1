using Glyphora.Client.Features.Library;

namespace Glyphora.Player;

static class LibraryLessons
{
    /// <summary>Who has played from the start is owed no books for the time before the library.</summary>
    [Lesson(1)]
    static void Start() => TheLibraryLogic.MyEconVersion = TheLibraryLogic.EconVersion;
}
