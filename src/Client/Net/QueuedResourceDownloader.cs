using System.Collections;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Downloads pictures one after the other, in the order in which they were asked for.</summary>
public sealed class QueuedResourceDownloader
{
    readonly Queue<(string Address, string Name, PictureHandler? Callback)> queuedRequests = [];
    bool executing;

    public static QueuedResourceDownloader Instance => Stage.One<QueuedResourceDownloader>();

    /// <param name="assetURL">The folder on the server, with its last slash.</param>
    public void DownloadAsset(string assetName, string assetURL, PictureHandler? callback)
    {
        Stage.Current.Routines.Run(Ask());

        // Without a network the answer comes at once, when the caller may not be ready for it yet.
        IEnumerator Ask()
        {
            yield return Wait.EndOfFrame;
            yield return Wait.EndOfFrame;
            queuedRequests.Enqueue((assetURL + assetName, assetName, callback));
            if (!executing)
                Next();
        }
    }

    void Next()
    {
        executing = queuedRequests.TryDequeue(out var request);
        if (!executing)
            return;

        // A picture may lead to both calls. The first one ends its turn.
        var isOver = false;
        ImageRequest.Download(request.Address, request.Name, End, imgError: () => End(request.Name, null));

        void End(string name, SKImage? picture)
        {
            if (isOver)
                return;

            isOver = true;
            Log.Try(() => request.Callback?.Invoke(name, picture), $"The picture {name} could not be used");
            Next();
        }
    }
}
