using System.Collections;

namespace Glyphora.Client.Storage;

/// <summary>Turns all the saves that are asked for in one frame into one write at its end.</summary>
public sealed class PrefsSerializationManager
{
    bool shouldSaveThisFrame;

    /// <summary>Asks for a save of <see cref="Stage.Settings"/>.</summary>
    public static void SavePlayerPrefs()
    {
        if (Stage.Current.IsQuitting)
            SaveNow(); // no later frame is sure to come
        else
            Stage.One<PrefsSerializationManager>().QueueSavePrefs();
    }

    /// <summary>Returns when everything is on the disk: for the moments after which the game may be killed.</summary>
    public static void SaveNow() => Log.Try(Stage.Settings.Save, "The settings could not be saved");

    void QueueSavePrefs()
    {
        if (shouldSaveThisFrame)
            return;

        shouldSaveThisFrame = true;
        Stage.Current.Routines.Run(SaveAtEndOfFrame());
    }

    IEnumerator SaveAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        shouldSaveThisFrame = false;

        var saving = Stage.Settings.SaveInBackground();
        yield return saving;
        if (saving.Exception is { } failure)
            Log.Error("The settings could not be saved; the next save takes them along", failure.InnerException);
    }
}
