using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Turns all the saves that are asked for in one frame into one write at its end. A frame that sends a request is saved
/// without being asked, and the request waits for that.
/// </summary>
public sealed class PrefsSerializationManager
{
    bool isAsked, hasSavedForGood;
    bool isFailing;
    int changesSaved;
    Task saving = Task.CompletedTask;
    TaskCompletionSource<Task>? awaited;

    public PrefsSerializationManager() => Stage.Current.FrameEnded += EndFrame;

    /// <summary>The time for records to write into the settings what they keep elsewhere.</summary>
    public event Action? Collecting;

    /// <summary>The saved game could not be opened. Whoever plays now is a guest, of whom nothing is kept.</summary>
    public static bool IsSaveUnopened => Stage.Settings.IsUnopened || Stage.One<Secrets>().AreMakeshift;

    /// <summary>Ends once all that this frame changes is on the disk. It fails if the disk refuses.</summary>
    public Task FrameSaved => (awaited ??= new(TaskCreationOptions.RunContinuationsAsynchronously)).Task.Unwrap();

    /// <summary>Asks for a save of <see cref="Stage.Settings"/>.</summary>
    public static void SavePlayerPrefs()
    {
        if (Stage.Current.IsQuitting)
            SaveNow(); // no later frame is sure to come
        else
            Stage.One<PrefsSerializationManager>().isAsked = true;
    }

    /// <summary>Returns when everything is on the disk: for the moments after which the game may be killed.</summary>
    /// <returns>False when the disk refused.</returns>
    public static bool SaveNow()
    {
        if (Stage.One<PrefsSerializationManager>().hasSavedForGood)
            return true;

        Exception? failure = null;
        try
        {
            Stage.One<Secrets>().Keep();
            Stage.Settings.Save();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            failure = exception;
        }

        Stage.One<PrefsSerializationManager>().Tell(failure);
        return failure == null;
    }

    /// <summary>
    /// For testers: the next run begins with what is there now, whatever the game still does in this one.
    /// </summary>
    public static void SaveForGood()
    {
        SaveNow();
        Stage.One<PrefsSerializationManager>().hasSavedForGood = true;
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

    void EndFrame()
    {
        if (awaited != null)
            Collecting?.Invoke();
        if ((isAsked || awaited != null && Stage.Settings.Changes != changesSaved) && !hasSavedForGood)
        {
            changesSaved = Stage.Settings.Changes;
            saving = SaveInBackground();
            Stage.Current.Routines.Run(Hear(saving));
        }

        isAsked = false;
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
