using System.Collections;

namespace Glyphora.Client;

/// <summary>Turns all the saves that are asked for in one frame into one write at its end.</summary>
public sealed class PrefsSerializationManager
{
    bool shouldSaveThisFrame, hasSavedForGood;
    bool isFailing;

    /// <summary>The saved game could not be opened. Whoever plays now is a guest, of whom nothing is kept.</summary>
    public static bool IsSaveUnopened => Stage.Settings.IsUnopened || Stage.One<Secrets>().AreMakeshift;

    /// <summary>Asks for a save of <see cref="Stage.Settings"/>.</summary>
    public static void SavePlayerPrefs()
    {
        if (Stage.Current.IsQuitting)
            SaveNow(); // no later frame is sure to come
        else
            Stage.One<PrefsSerializationManager>().QueueSavePrefs();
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

    void QueueSavePrefs()
    {
        if (shouldSaveThisFrame || hasSavedForGood)
            return;

        shouldSaveThisFrame = true;
        Stage.Current.Routines.Run(SaveAtEndOfFrame());
    }

    IEnumerator SaveAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        shouldSaveThisFrame = false;
        if (hasSavedForGood)
            yield break;

        var saving = SaveInBackground();
        yield return saving;
        Tell(saving.Exception?.InnerException);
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
