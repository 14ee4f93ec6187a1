namespace Glyphora.Client;

/// <summary>Shows important messages to the player, one at a time. Most come from the server.</summary>
sealed class Notices : Component
{
    TZMessagePopup? shown;
    bool isUnsaved;

    protected override void OnStart()
    {
        isUnsaved = PrefsSerializationManager.IsSaveUnopened;
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        Bus.Hear(Notifications.OnTZWindowClosed, OnTZWindowClosed);
        Bus.Hear(Notifications.OnSaveFailed, OnSaveFailed);
        SceneDictator.Instance.OnSceneLoaded.Add(_ => ShowNext());
        WordApp.DeferredGameUIReadyEvent += ShowNext;
    }

    void OnServerSync() => ShowNext();

    /// <summary>The window managers hear this at the same time, and need the rest of the frame to clear up.</summary>
    void OnTZWindowClosed() => this.DelayedCallEndOfFrame(ShowNext);

    void OnSaveFailed()
    {
        isUnsaved = true;
        ShowNext();
    }

    void ShowNext()
    {
        // Others use the same popup, so a notice waits until nobody does.
        if (!WordApp.DeferredEventHasFired || shown.Alive() != null ||
            TZWindowManager.Instance is not { } windows || windows.HasQueuedWindows())
            return;

        var trouble = PrefsSerializationManager.IsSaveUnopened ? "cannot_open_save" : "cannot_save";
        if (isUnsaved)
            Show(new(trouble, Localize: true), onRead: () => isUnsaved = false);
        else if (ServerHandler.Instance.ParsedMessages.FirstOrDefault() is { } notice)
            Show(notice, onRead: ServerHandler.Instance.PopFirstMessage);
    }

    void Show(MessageParams notice, Action onRead)
    {
        var literal = Markup.Escape(notice.Message);
        shown = TZWindowManager.Instance!.ShowUGUIMonolith<TZMessagePopup>();
        shown?.SetupMessage(
            "", notice.Localize ? Localization.Localize(notice.Message, literal) : literal,
            [notice.Prompt != PromptType.CLOSE, false], [Localization.Localize("ok_upper", "OK"), ""],
            showClose: notice.Prompt != PromptType.OK, onClose: () =>
            {
                shown = null;
                onRead();
            });
    }
}
