/*
 * Connects the library to the rest of the game. Register adds the scene, the lobby button, the
 * menu entry and the hooks for finished levels and reports, and most of the work is then done by
 * TheLibraryLogic and TheLibraryUI. Librarian passes the start of the game and each server sync on
 * to that logic. The menu entry and the lobby button take their lock from the same IsOpen and the
 * same unlock level.
 */
using static Glyphora.Client.Features.Library.TheLibraryLogic;

namespace Glyphora.Client.Features.Library;

/// <summary>The player buys books for golden apples, and fills a room with them.</summary>
public sealed class LibraryFeature : Feature
{
    protected override void Register()
    {
        AddManager<Librarian>();
        AddScene(Meta.GetSceneNameFromSceneType(SceneType.Library), TheLibraryUI.Build);
        Lobby.Add(LobbyEntry.Library, UnlockableUILibrary.Build);
        FeatureMenu.Add(MenuEntry.Library, Describe);
        GameFlow.Current.OnLevelCounted.Add(RememberWord);
        Reports.Current.OnReportingUser.Add(Report);
        Reports.Current.OnReportingSessionEnd.Add(TrackSessionEnd);

        // These are given as functions, so that the values can be read when they are asked for and
        // not at registration, before the player's data is set up.
        Facts.Tell("books", () => PlayerBooks.Count);
        Facts.Tell("books queued", () => QueuedItems.Count);
        Facts.Tell("books on server", () => BooksOnServer);
        Facts.Tell("collections", () => CountCompletedCollections());
        Facts.Tell("next book", () => BookList.BookInfos.GetValueOrDefault(GetCurrentBookUnlockTarget())?.Title);
    }

    static FeatureMenuItemConfig Describe(TZFeatureMenu menu)
    {
        return new("books", Texts.Say("library_upper", "LIBRARY"), Open)
        {
            Enabled = IsOpen,
            FeatureUnlockLevel = ChapterBookLogic.GetFirstLevelOfSecondBook(),
        };

        void Open()
        {
            TheLibraryUI.ShowFromMenu();
            menu.Close();
        }
    }

    /// <summary>
    /// Keeps the word for the list of a chapter's levels, which shows it once the level is passed.
    /// The player's level has already moved on by then, so the finished one is Level - 1: at level
    /// 42, the word belongs to 41. Levels of a pack are skipped, because they aren't part of this
    /// numbering.
    /// </summary>
    static void RememberWord(GameLevel level)
    {
        if (LevelContext.Current.PackInPlay == null)
            LevelWords.Remember(App.Player.Level - 1, level.Word);
    }

    /// <summary>
    /// Adds to the dictionary it is given, replacing any values under the same keys.
    /// </summary>
    static void Report(Dictionary<string, object?> user)
    {
        user["Lifetime Books Purchased"] = LifetimeBooksPurchased;
        user["Lifetime Books Earned"] = LifetimeBooksEarned;
        user["Library Score"] = LibraryScore;
        user["Library Collections Completed"] = CountCompletedCollections();
        user["Lifetime Book Packs Purchased"] = LifetimeBookPacksPurchased;
    }

    /// <summary>Syncs the library with the server: when the game has started, and at each sync.</summary>
    sealed class Librarian : Component
    {
        protected override void OnCreate()
        {
            Bus.Hear(Notifications.OnDeferredReady, OnDeferredReady);
            Bus.Hear(Notifications.OnServerSync, OnServerSync);
        }

        void OnDeferredReady() => InitializePlayerData();
        void OnServerSync() => CatchUpWithServer();
    }
}

/// <summary>The library's button on the lobby's shelf. It is unlocked with the second book of chapters.</summary>
public sealed class UnlockableUILibrary : TZUnlockableUIElement
{
    protected override int UnlockLevel => ChapterBookLogic.GetFirstLevelOfSecondBook();

    protected override bool FeatureLocked => !IsOpen;

    public static void Build(LobbySpot spot)
    {
        var button = spot.Button("books", Open, "library_name", "Library");
        spot.Object.Add(new UnlockableUILibrary { ButtonToLock = button, LockImage = button.Padlock });
    }

    static void Open()
    {
        // Set before the library opens, so that it is in place for whatever the opening reports.
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.library_lobby_library_button;
        TheLibraryUI.ShowTheLibrary();
    }
}
