namespace Glyphora.Client;

/// <summary>
/// Stands in for the features that menus and settings lead to, until they exist.
/// Nothing is added here: a feature that comes is called directly, and its stand-in goes.
/// </summary>
public sealed class MenuNeighbours
{
    public static MenuNeighbours Current => Stage.One<MenuNeighbours>();

    public ILibraryEntry? Library { get; set; }
    public IDailyChallengeEntry? DailyChallenge { get; set; }
    public INotificationSettings? Notifications { get; set; }
    public ISocialSignIn? Social { get; set; }

    /// <summary>The questions and answers of the customer support.</summary>
    public Action? ShowFAQs { get; set; }
}

public interface ILibraryEntry
{
    int LifetimeBooksEarned { get; }

    void ShowTheLibrary();

    void DisplayBooksEarned(Action onClose);
}

public interface IDailyChallengeEntry
{
    /// <summary>A challenge of this time of day waits to be played.</summary>
    bool IsReady { get; }

    /// <summary>It is the morning's; else the evening's.</summary>
    bool IsMorning { get; }

    int Number { get; }

    /// <summary>Asks the server for the current challenge.</summary>
    /// <param name="onComplete">Takes whether it answered.</param>
    void RequestServerUpdate(Action<bool> onComplete);

    /// <summary>Opens the popup of the challenge.</summary>
    void Show();
}

public interface INotificationSettings
{
    bool IsNotificationEnabled { get; set; }
}
