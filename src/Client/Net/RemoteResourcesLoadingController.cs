using System.Collections;

namespace Glyphora.Client;

/// <summary>Downloads files from the content server, and stores them where the caller wants.</summary>
public static class RemoteResourcesLoadingController
{
    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(30);

    /// <param name="localDirectory">Where to store the file. If empty, in a folder for temporary files.</param>
    /// <param name="callback">
    /// Called with true and the file's content, or with false and null when it could not be fetched.
    /// </param>
    public static void DownloadItem(
        string uri, string fileName, string fileExtention, string localDirectory, Action<bool, byte[]?> callback)
    {
        Stage.Current.Routines.Run(Execute());

        IEnumerator Execute()
        {
            var download = Downloads.Fetch(uri, Timeout);
            yield return download;
            if (!download.IsCompletedSuccessfully)
            {
                Transfers.Explain($"The download of {uri}", download);
                callback(false, null);
                yield break;
            }

            if (fileName != "" && download.Result.Length > 0)
            {
                var folder = localDirectory == "" ? Path.Combine(Path.GetTempPath(), "Glyphora") : localDirectory;
                var name = fileExtention == "" ? fileName : $"{fileName}.{fileExtention}";
                Log.Try(
                    () => Downloads.Store(Downloads.PathIn(folder, name), download.Result),
                    $"{name} could not be saved");
            }

            callback(true, download.Result);
        }
    }
}
