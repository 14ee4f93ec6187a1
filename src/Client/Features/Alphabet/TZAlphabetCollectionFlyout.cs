using System.Collections;
using System.Numerics;
using static Glyphora.Client.Features.Alphabet.Alphabet2Manager;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>
/// A notice in the title's place that shows the letter box while a tile flies into it. When the box is full, the notice
/// offers to open it.
/// </summary>
public sealed class TZAlphabetCollectionFlyout : Popup
{
    /// <summary>The width stays clear of the balances, also as the notice swells when a tile arrives.</summary>
    const float Hidden = 300, Top = -4, Width = 424, Height = 112, Pitch = 56;

    const float DelayBeforeClose = 4, DelayAfterLevel = 1.25f;

    /// <summary>The drawing order of the tile, which flies above the notice.</summary>
    const int TileOrder = 50;

    SceneObject notice = null!, progress = null!, complete = null!, flyToPos = null!;
    TypeCase typeCase = null!;
    Label sliderLabel = null!;
    PushButton completeButton = null!;
    Routine? closing;
    bool playAnimation, isLevelOver, isOverPopup;

    static Alphabet2Manager Letters => Alphabet2Manager.Instance!;

    public override void Build(Ui ui)
    {
        ui.Flyout(out notice, lines =>
        {
            lines.Layout.Padding = 20;
            lines
                .Row(gap: 12, height: Height - 40, content: row => progress = row
                    .Own("Box", new(1, 1), place => typeCase = place.Add(new TypeCase { Pitch = new(Pitch) }))
                    .Heading(out sliderLabel)
                    .Place)
                .Row(gap: 14, height: Height - 40, content: row => complete = row
                    .Art(out _, Chip.Emblem, height: 76)
                    .Push(out completeButton, Tone.Primary, "alphabet_open_upper", "OPEN BOX", OpenBox, 280, 72, 38)
                    .Place);
        });
        notice.Position = new(LevelPlace.TitleX, Top + Hidden);
        notice.Width = Width;
        flyToPos = new SceneObject("Goal", notice.Parent) { Anchor = new(0.5f, 1), Y = Top - Height / 2 };
        MainController.Instance?.OnLevelComplete.Add(OnLevelComplete);
    }

    /// <summary>Prepares the notice for a tile that comes from the board.</summary>
    public void Await(LinePickup tile)
    {
        Expect(tile.Figure.Object);
        tile.Goal = () => flyToPos;
        tile.Arrived += OnTileArrived;
    }

    /// <summary>Lets a tile fly here from another popup.</summary>
    public void Fetch(SceneObject tile)
    {
        Expect(tile);
        isOverPopup = true;
        tile.Grow(Pitch / tile.Width, 0.5f, Ease.InQuad).After(0.4f);
        tile.Fly(flyToPos, 0.5f, Ease.InOutSine, Ease.InBack).After(0.4f).Then(() =>
        {
            tile.GetOrAdd<Group>().Alpha = 0;
            OnTileArrived();
        });
    }

    protected override void OnStart()
    {
        notice.MoveY(Top, 0.5f, Ease.OutCubic);
        if (playAnimation)
            ShowProgress(Letters.GetCurrentCollectionBox.Count - 1);
        else
            UpdateUI();
    }

    /// <summary>
    /// Closes the notice when another one waits, and hides it behind a popup. A full box isn't forgotten: it opens by
    /// itself after the level.
    /// </summary>
    protected override void OnUpdate()
    {
        var windows = TZWindowManager.Instance;
        if (TZFlyoutManager.Instance?.GetActiveAndQueuedWindowCount() > 1 ||
            windows?.IsWindowInQueue<TZAlphabetCollectionBoxPopup>() != null)
            Close();

        var isInSight = isOverPopup || isLevelOver || windows?.CurrentWindow == null ||
            windows.GetCurrentWindowSetting()?.BackgroundType == TZWindowBackgroundType.Unblocked;
        var group = notice.GetOrAdd<Group>();
        group.Alpha = isInSight ? 1 : 0;
        group.ReceivesTouches = isInSight;
    }

    void Expect(SceneObject tile)
    {
        playAnimation = true;
        tile.Add(new Raised { Order = TileOrder });
        var compartment = Math.Min(Letters.GetCurrentCollectionBox.Count, TilesPerCollectionBox) - 1;
        flyToPos.X = LevelPlace.TitleX + (compartment - 2.7f) * Pitch;
    }

    void OnTileArrived()
    {
        playAnimation = false;
        if (!Object.IsActive || IsDestroyed)
            return;

        UpdateUI();
        notice.Punch(new Vector2(0.06f), 0.25f);
    }

    void UpdateUI()
    {
        ShowProgress(Letters.GetCurrentCollectionBox.Count);
        if (Letters.IsCollectionBoxFull)
            (progress.IsOn, complete.IsOn) = (false, true);
        if (isLevelOver || !Letters.IsCollectionBoxFull)
            CloseAfterDelay(isLevelOver ? DelayAfterLevel : DelayBeforeClose);
        else
            notice.FindAbove<Momentary>()!.Kind = Moment.Waiting;
    }

    void ShowProgress(int letters)
    {
        (progress.IsOn, complete.IsOn) = (true, false);
        typeCase.Show(Letters.GetCurrentCollectionBox.Take(letters));
        sliderLabel.Text = $"{letters}/{TilesPerCollectionBox}";
    }

    void OnLevelComplete(MainController level)
    {
        if (!level.IsGameComplete) // the player has left without finishing it
            return;

        isLevelOver = true;
        if (Letters.IsCollectionBoxFull && completeButton.IsInteractable)
            OpenBox();
        else if (Object.IsActive)
            CloseAfterDelay(DelayAfterLevel);
    }

    void OpenBox()
    {
        completeButton.IsInteractable = false;
        if (TZWindowManager.Instance?.CurrentWindow?.Get<LevelCompletePopup>() is { } afterLevel)
            afterLevel.OpenStackingMonolith<TZAlphabetCollectionBoxPopup>();
        else
            TZWindowManager.Instance?.ShowUGUIMonolith<TZAlphabetCollectionBoxPopup>(showNext: true);
        Close();
    }

    void CloseAfterDelay(float seconds)
    {
        closing?.Stop();
        closing = Run(Leave());

        IEnumerator Leave()
        {
            yield return Wait.Seconds(seconds);
            yield return notice.MoveY(Top + Hidden, 0.5f, Ease.InCubic);
            Close();
        }
    }
}
