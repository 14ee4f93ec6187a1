using System.Collections;
using Glyphora.Client.Features.ChapterGift;

namespace Glyphora.Client;

/// <summary>
/// The window after a level, from which the player goes on. The level is counted before this window opens. Other
/// windows can take its place for a while.
/// </summary>
public sealed class LevelCompletePopup : Popup
{
    TZChapterClearPopup? chapterClearPopup;

    public TZLevelClearPopup LevelClearPopup { get; private set; } = null!;

    /// <summary>
    /// Whether the level has ended a chapter, and the product celebrates that before the player goes on.
    /// </summary>
    public bool IsChapterCleared { get; private set; }

    /// <summary>The scene that follows this window. Null means the next level.</summary>
    public SceneType? SceneToLoadOnClosed { get; set; }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting
        {
            BackgroundType = TZWindowBackgroundType.Invisible,
            BackButtonCanClose = false, // behind this window is a level without a board
        });
        LevelClearPopup = ui.Window.Add(Product.Current.LevelClearPopup(this));
        LevelClearPopup.Build(ui);
    }

    /// <param name="skip">Whether the player has skipped what came before. Then this show is skipped, too.</param>
    public void ShowWithEffects(bool skip)
    {
        TZLevelClearPopup.UsedTapToSkip = skip;
        IsChapterCleared = Product.Current.HasChapterGifts && Meta.InNormalGameMode &&
            ChapterBookLogic.ShowChapterComplete();
        LevelClearPopup.Setup();
    }

    public void HandleWindowClose(bool isChapterClearWindowClosed)
    {
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        if (IsChapterCleared && !isChapterClearWindowClosed)
        {
            chapterClearPopup ??= ShowChapterClear();
            return;
        }

        var next = SceneToLoadOnClosed ?? SceneType.Game;
        Close();
        Meta.LoadScene(next);
        if (!App.Player.HasReinstallDataPending)
            GameFlow.Current.OnAfterLevel.Raise(next);
    }

    /// <summary>Opens another window in this one's place. When that closes, this one comes back as it was.</summary>
    /// <returns>Null while this window already makes room for another.</returns>
    public W? OpenStackingMonolith<W>() where W : Popup, new()
    {
        if (Get<VLMWindow>() is { IsClosing: true })
            return null;

        VLMWindow.CloseWindow(Object, setDestroyOnDisableState: true, dontDestroyOnDisable: true);
        var window = TZWindowManager.Instance?.ShowUGUIMonolith<W>(showNext: true);
        if (window?.Object.Get<VLMWindow>() is { } stacked)
            stacked.ActionOnClose += RestoreHiddenSelf;
        else
            RestoreHiddenSelf();
        return window;
    }

    public void RestoreHiddenSelf()
    {
        Stage.Routines.Run(Restore());

        IEnumerator Restore()
        {
            yield return Wait.EndOfFrame;
            if (IsDestroyed)
                yield break;

            TZWindowManager.Instance?.ShowUGUIMonolith<LevelCompletePopup>(showNext: true);
            Get<VLMWindow>()!.DontDestroyOnDisable = false;
        }
    }

    TZChapterClearPopup ShowChapterClear()
    {
        LevelClearPopup.Hide();
        var popup = new SceneObject("Chapter", Object, active: false).Fill().Add(new TZChapterClearPopup(this));
        popup.Build();
        popup.Setup(shouldBeShowing: true, showRewards: ChapterGiftFeature.LastGift.Count > 0);
        popup.PlayStartAnims();
        return popup;
    }
}
