using Glyphora.Client.Net;
using Glyphora.Client.Ui;

namespace Glyphora.Client;

/// <summary>Shows what the server has to tell the player, one notice at a time, once popups may show.</summary>
sealed class ServerNotices : Component
{
    TZMessagePopup? shown;

    protected override void OnStart()
    {
        NotificationCenter.DefaultCenter.AddObserver(this, nameof(OnServerSync));
        NotificationCenter.DefaultCenter.AddObserver(this, nameof(OnTZWindowClosed));
        SceneDictator.Instance.OnSceneLoaded += _ => ShowNext();
        WordApp.DeferredGameUIReadyEvent += ShowNext;
    }

    void OnServerSync() => ShowNext();

    /// <summary>The window managers hear of it in the same moment, and need the frame to clear up.</summary>
    void OnTZWindowClosed() => this.DelayedCallEndOfFrame(ShowNext);

    void ShowNext()
    {
        // Others speak through the same popup, so a notice waits until nobody does.
        if (!WordApp.DeferredEventHasFired || shown.Alive() != null ||
            TZWindowManager.Instance is not { } windows || windows.HasQueuedWindows() ||
            ServerHandler.Instance.ParsedMessages.FirstOrDefault() is not { } notice)
            return;

        shown = windows.ShowUGUIMonolith<TZMessagePopup>();
        shown?.SetupMessage(
            "", notice.Localize ? Localization.Localize(notice.Message) : notice.Message,
            [notice.Prompt != PromptType.CLOSE, false], [Localization.Localize("ok_upper", "OK"), ""],
            showClose: notice.Prompt != PromptType.OK, onClose: () =>
            {
                shown = null;
                ServerHandler.Instance.PopFirstMessage();
            });
    }
}
