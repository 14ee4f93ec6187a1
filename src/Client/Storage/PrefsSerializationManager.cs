using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Saves what a frame has changed, in one write at its end. Nobody has to ask for it, so what belongs together changes
/// within one frame.
/// </summary>
public sealed class PrefsSerializationManager
{
    bool isAsked, hasSavedForGood;
    bool isFailing;
    int changesSaved;
    Task saving = Task.CompletedTask;
    TaskCompletionSource<Task>? awaited;

    public PrefsSerializationManager() => Stage.Current.FrameEnded += EndFrame;

    /// <summary>Records write into the settings what has changed in them.</summary>
    public event Action? Collecting;

    /// <summary>The saved game could not be opened. Whoever plays now is a guest, of whom nothing is kept.</summary>
    public static bool IsSaveUnopened => Stage.Settings.IsUnopened || Stage.One<Secrets>().AreMakeshift;

    /// <summary>Ends once all that this frame changes is on the disk. It fails if the disk refuses.</summary>
    public Task FrameSaved => (awaited ??= new(TaskCreationOptions.RunContinuationsAsynchronously)).Task.Unwrap();

    /// <summary>Asks for a save at the end of the frame, even if nothing changes but the last one has failed.</summary>
    public static void SavePlayerPrefs() => Stage.One<PrefsSerializationManager>().isAsked = true;

    /// <summary>Returns when everything is on the disk: for the moments after which the game may be killed.</summary>
    /// <returns>False when the disk refused.</returns>
    public static bool SaveNow() => Stage.One<PrefsSerializationManager>().Save();

    /// <summary>
    /// For testers: the next run begins with what is there now, whatever the game still does in this one.
    /// </summary>
    public static void SaveForGood()
    {
        SaveNow();
        Stage.One<PrefsSerializationManager>().hasSavedForGood = true;
    }

    /// <summary>It is called every frame.</summary>
    /// <returns>Whether anything has changed since the last save.</returns>
    public bool FindChanges()
    {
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

        Exception? failure = null;
        try
        {
            FindChanges();
            changesSaved = Stage.Settings.Changes;
            Stage.One<Secrets>().Keep();
            Stage.Settings.Save();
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
        var isDue = FindChanges() || isAsked && isFailing;
        isAsked = false;
        if (isDue && Stage.Current.IsQuitting)
            Save(); // the process doesn't wait for its workers
        else if (isDue && !hasSavedForGood)
        {
            changesSaved = Stage.Settings.Changes;
            saving = SaveInBackground();
            Stage.Current.Routines.Run(Hear(saving));
        }

        awaited?.SetResult(saving);
        awaited = null;
    }

    IEnumerator Hear(Task save)
    {
        yield return save;
        Tell(save.Exception?.InnerException);
    }

    /// <summary>A full disk fails every save: that is told once, until one succeeds.</summary>
    void Tell(Exception? failure)
    {
        if (failure != null && !isFailing && !IsSaveUnopened) // that was told at the start
        {
            Log.Error($"The game can't be saved now, and tries again with the next change: {failure.Message}");
            NotificationCenter.DefaultCenter.PostNotification(null, Notifications.OnSaveFailed);
        }

        isFailing = failure != null;
    }
}
