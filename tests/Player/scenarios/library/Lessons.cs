using Glyphora.Client.Features.Library;

namespace Glyphora.Player;

static class LibraryLessons
{
    /// <summary>A player who has had the library from the start gets no books for the time before it.</summary>
    [Lesson(1)]
    static void Start() => TheLibraryLogic.MyEconVersion = TheLibraryLogic.EconVersion;
}
