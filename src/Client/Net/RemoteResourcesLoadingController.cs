using System.Collections;

namespace Glyphora.Client;

/// <summary>Any files from the content server, kept where the caller wants them.</summary>
public static class RemoteResourcesLoadingController
{
    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(30);

    /// <param name="localDirectory">A folder for temporary files if empty.</param>
    /// <param name="callback">
    /// Called with the file's content; with false and nothing when it could not be fetched.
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
