using Glyphora.Client.Features.Library;

namespace Glyphora.Client.Tests;

sealed class LibrarySamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TheLibraryAcquireBooksPopup>(_ => { }) with { Before = () => App.Player.AddStars(1240) },
        Sample.Of<TheLibraryAcquireBookPackPopup>(Open) with { Seconds = 8.5 },
        Sample.Of<TheLibraryBooksEarnedScreen>(_ => { }) with { Before = Read },
        Sample.Of<TheLibraryBookProgressPopup>(popup => popup.InitBookProgress(2, 1, null)) with { Before = Read },
    ];

    static void Open(TheLibraryAcquireBookPackPopup popup)
    {
        popup.Setup([.. ((int[])[7, 21, 54, 32, 67]).Select(index => BookList.BookInfosList[index])]);
        popup.Object.Stage.Routines.Run(Reveal());

        System.Collections.IEnumerator Reveal()
        {
            yield return Wait.Until(() => popup.IsWorking);
            popup.OnClick_Reveal();
        }
    }

    static void Read()
    {
        App.Player.Level = 84;
        TheLibraryLogic.Hack_BackFillBooksEarned();
        foreach (var (i, word) in ((string[])["GARDEN", "PLUM", "BLOSSOMED"]).Index())
            LevelWords.Remember(81 + i, word);
    }
}
