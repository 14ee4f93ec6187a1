/*
 * Offers the two difficulties side by side and stores the one the player taps. Build makes both
 * through Choice, and a tap on either one's picture or button ends in OnClick_DifficultyMode. That
 * stores the mode in DifficultySettingManager, refreshes both choices and posts a message. The
 * selection isn't kept here: each choice compares its own mode with the stored one. OnEnable needs
 * the fields that Build fills, so Build has to run first.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Lets the player choose how hard the next levels are.</summary>
public sealed class TZDifficultySettingPopup : Popup
{
    /// <summary>
    /// The ratio is that of the outlines in Trails, 100 to 80: 380 / 100 = 3.8, and 80 * 3.8 = 304.
    /// Change both together.
    /// </summary>
    const float Width = 380, Height = 304;

    public DifficultyTapToSelectButton Normal = null!, Challenging = null!;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "difficulty_upper", "DIFFICULTY")
        .Close(out _, Close)
        .Text(out _, "difficulty_setting_text",
            "Challenging levels ask for rarer words and earn more #currency_l. " +
            "Your choice counts from the next level on.")
        .Space()
        .Row(row =>
        {
            Normal = Choice(row, DifficultyMode.Normal, Trails.PaintStroll, "difficulty_normal", "Normal");
            Challenging = Choice(row, DifficultyMode.Challenging, Trails.PaintClimb,
                "difficulty_challenging", "Challenging");
            Mark(Normal.View, "four-leaf-clover", new(38, 6)).Breathe(to: 1.08f);
            Mark(Challenging.View, "fire", new(32, 96)).Breathe(to: 1.14f, seconds: 0.3f);
        }));

    protected override void OnEnable() => UpdateModeButtons();

    static SceneObject Mark(SceneObject view, string picture, Vector2 at)
    {
        var mark = view.Pin("Goal", at, new(96));
        mark.Draw(picture);
        return mark;
    }

    DifficultyTapToSelectButton Choice(
        Flow row, DifficultyMode mode, Action<SKCanvas, Look, SKRect> trail, string key, string name)
    {
        var choice = new DifficultyTapToSelectButton { Mode = mode };
        row.Column(column => column
            .View(out choice.View, $"{mode} trail", trail, Height)
            .Heading(out _, key, name)
            .Push(out choice.SelectButton, Tone.Primary, "tap_to_select_upper", "TAP TO SELECT",
                () => OnClick_DifficultyMode(mode), Width, textSize: 38), width: Width);
        // Setup disables only the button, so the picture of the chosen mode still takes taps.
        // OnClick_DifficultyMode ignores them.
        choice.View.Pressable(() => OnClick_DifficultyMode(mode));
        return choice;
    }

    void OnClick_DifficultyMode(DifficultyMode mode)
    {
        var manager = DifficultySettingManager.Instance;
        // Storing the same mode again would move its starting level. A player on level 20 whose
        // mode began at 12 would get 21, and level 20 would no longer count as challenging.
        if (mode == manager.GetMode())
            return;

        // This comes before the refresh, because Setup reads the stored mode.
        manager.UpdateSetting(mode);
        UpdateModeButtons();
        Bus.Post(this,
            Notifications.UpdateDifficultySettingIcon_Leagues);
    }

    void UpdateModeButtons()
    {
        Normal.Setup();
        Challenging.Setup();
    }
}

/// <summary>The picture and button of one mode. The chosen one is bright; the other can be tapped.</summary>
public sealed class DifficultyTapToSelectButton
{
    const float Unselected = 0.6f;

    public SceneObject View = null!;
    public PushButton SelectButton = null!;

    public required DifficultyMode Mode { get; init; }

    /// <summary>
    /// Works from the stored mode alone, so it can be repeated. With Challenging stored, Normal
    /// gets alpha 0.6 and a live button, Challenging alpha 1 and a disabled one.
    /// </summary>
    public void Setup()
    {
        var isSelected = Mode == DifficultySettingManager.Instance.GetMode();
        View.GetOrAdd<Group>().Alpha = isSelected ? 1 : Unselected;
        SelectButton.IsInteractable = !isSelected;
        SelectButton.Text = isSelected
            ? Localization.Localize("selected_upper", "SELECTED")
            : Localization.Localize("tap_to_select_upper", "TAP TO SELECT");
    }
}
