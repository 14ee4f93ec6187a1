namespace Glyphora.Client;

/// <summary>The player chooses how hard the next levels are.</summary>
public sealed class TZDifficultySettingPopup : Popup
{
    const float Width = 370;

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
            Normal = Choice(row, DifficultyMode.Normal, "four-leaf-clover", "difficulty_normal", "Normal");
            Challenging = Choice(row, DifficultyMode.Challenging, "fire", "difficulty_challenging", "Challenging");
        }));

    protected override void OnEnable() => UpdateModeButtons();

    DifficultyTapToSelectButton Choice(Flow row, DifficultyMode mode, string picture, string key, string name)
    {
        var choice = new DifficultyTapToSelectButton { Mode = mode };
        row.Column(column => column
            .Heading(out _, key, name)
            .Tool(out choice.Overlay, key, picture, () => OnClick_DifficultyMode(mode))
            .Push(out choice.SelectButton, Tone.Primary, "tap_to_select_upper", "TAP TO SELECT",
                () => OnClick_DifficultyMode(mode), Width, textSize: 38), width: Width);
        return choice;
    }

    void OnClick_DifficultyMode(DifficultyMode mode)
    {
        var manager = DifficultySettingManager.Instance;
        if (mode == manager.GetMode())
            return;

        manager.UpdateSetting(mode);
        UpdateModeButtons();
        NotificationCenter.DefaultCenter.PostNotification(this,
            Notifications.UpdateDifficultySettingIcon_Leagues);
    }

    void UpdateModeButtons()
    {
        Normal.Setup();
        Challenging.Setup();
    }
}

/// <summary>One of the modes: bright while it is chosen, else there to be tapped.</summary>
public sealed class DifficultyTapToSelectButton
{
    const float Unselected = 0.5f;

    public RoundButton Overlay = null!;
    public PushButton SelectButton = null!;

    public required DifficultyMode Mode { get; init; }

    public void Setup()
    {
        var isSelected = Mode == DifficultySettingManager.Instance.GetMode();
        Overlay.Object.GetOrAdd<Group>().Alpha = isSelected ? 1 : Unselected;
        SelectButton.IsInteractable = !isSelected;
        SelectButton.Text = isSelected
            ? Localization.Localize("selected_upper", "SELECTED")
            : Localization.Localize("tap_to_select_upper", "TAP TO SELECT");
    }
}
