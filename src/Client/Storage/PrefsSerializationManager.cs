using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Saves the settings at the end of each frame that has changed them. Nobody has to ask for it. Changes that belong
/// together must be made within one frame, so that they are saved together.
/// </summary>
public sealed class PrefsSerializationManager
{
    const double SecondsBetweenTries = 1;

    bool isAsked, hasSavedForGood;
    bool isFailing;
    double nextTry;
    int changesSaved;
    Task saving = Task.CompletedTask;
    TaskCompletionSource recovery = NewRecovery();
    TaskCompletionSource<Task>? awaited;

    public PrefsSerializationManager() => Stage.Current.FrameEnded += EndFrame;

    /// <summary>Raised before a save, so that records write their changes into the settings.</summary>
    public event Action? Collecting;

    /// <summary>
    /// Whether the saved game couldn't be opened. The player is then treated as a guest, and nothing is saved.
    /// </summary>
    public static bool IsSaveUnopened => Stage.Settings.IsUnopened || Stage.One<Secrets>().AreMakeshift;

    /// <summary>
    /// A task that ends when everything that this frame changes is on the disk. If the disk refuses, that may last.
    /// </summary>
    public Task FrameSaved => (awaited ??= new(TaskCreationOptions.RunContinuationsAsynchronously)).Task.Unwrap();

    /// <summary>
    /// Asks for a save at the end of the frame. This matters only if the last save has failed: the next try then comes
    /// at once.
    /// </summary>
    public static void SavePlayerPrefs() => Stage.One<PrefsSerializationManager>().isAsked = true;

    /// <summary>
    /// Saves at once and returns when everything is on the disk, for moments after which the game may be killed.
    /// </summary>
    /// <returns>False when the disk refused.</returns>
    public static bool SaveNow() => Stage.One<PrefsSerializationManager>().Save();

    /// <summary>Saves now and never again in this run, so that testers start the next run from here.</summary>
    public static void SaveForGood()
    {
        SaveNow();
        Stage.One<PrefsSerializationManager>().hasSavedForGood = true;
    }

    /// <summary>
    /// Writes other settings in place of these for the next start, and never saves again in this run.
    /// </summary>
    /// <returns>False when the disk refused. The game then goes on with its own settings.</returns>
    public static bool SaveInstead(IReadOnlyDictionary<string, object> others)
    {
        var manager = Stage.One<PrefsSerializationManager>();
        var isSaved = manager.Write(() => Stage.Settings.SaveInstead(others));
        manager.hasSavedForGood |= isSaved;
        return isSaved;
    }

    /// <summary>Collects the changes of all records. It is called every frame.</summary>
    /// <returns>Whether anything has changed since the last save.</returns>
    public bool FindChanges()
    {
        Stage.Settings.CatchUp();
        if (Collecting != null)
            Log.Try(Collecting, "A record's changes can't be saved");
        return Stage.Settings.Changes != changesSaved;
    }

    static Task SaveInBackground()
    {
        try
        {
            Stage.One<Secrets>().Keep();
            return Stage.Settings.SaveInBackground();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return Task.FromException(exception);
        }
    }

    bool Save()
    {
        if (hasSavedForGood)
            return true;

        FindChanges();
        changesSaved = Stage.Settings.Changes;
        return Write(Stage.Settings.Save);
    }

    bool Write(Action save)
    {
        Exception? failure = null;
        try
        {
            Stage.One<Secrets>().Keep();
            save();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            failure = exception;
        }

        Tell(failure);
        return failure == null;
    }

    void EndFrame()
    {
        var now = Stage.Current.Clock.RealNow;
        var isDue = FindChanges() || isFailing && !IsSaveUnopened && (isAsked || now >= nextTry);
        isAsked = false;
        if (isDue && Stage.Current.IsQuitting)
            Save(); // the process wouldn't wait for a save in the background
        else if (isDue && !hasSavedForGood)
        {
            changesSaved = Stage.Settings.Changes;
            nextTry = now + SecondsBetweenTries;
            saving = SaveInBackground();
            Stage.Current.Routines.Run(Hear(saving));
        }

        awaited?.SetResult(IsSaveUnopened ? saving : UntilDone(saving));
        awaited = null;
    }

    /// <summary>Waits for a save, or for the one that makes up for it.</summary>
    async Task UntilDone(Task save)
    {
        var madeUp = recovery.Task;
        await save.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (!save.IsCompletedSuccessfully)
            await madeUp.ConfigureAwait(false);
    }

    IEnumerator Hear(Task save)
    {
        yield return save;
        Tell(save.Exception?.InnerException);
    }

    /// <summary>
    /// Tells the player that saving has failed. If it fails again and again, as on a full disk, this is told only once.
    /// </summary>
    void Tell(Exception? failure)
    {
        if (failure != null && !isFailing && !IsSaveUnopened) // the player was told at the start
        {
            Log.Error($"The game can't be saved now, and tries again: {failure.Message}");
            Bus.Post(null, Notifications.OnSaveFailed);
        }

        if (failure == null && isFailing)
        {
            recovery.SetResult();
            recovery = NewRecovery();
        }

        isFailing = failure != null;
    }

    static TaskCompletionSource NewRecovery() => new(TaskCreationOptions.RunContinuationsAsynchronously);
}
