namespace Glyphora.Client;

/// <summary>
/// Adds the wand and the picker to the level's screen, and the lessons for all three hints. The light bulb is part of
/// every level.
/// </summary>
public sealed class HintsFeature : Feature
{
    public override IReadOnlyList<string> Tips => ["Use Mega Hint to reveal 5 random letters on the answer board"];

    static bool IsPickerComing => App.GetBehavior().GameplayBehavior.SupportsPickerHint &&
        App.GetGameEcon().HintPickerEnabled && App.Player.HintPicker < 1 && !Prefs.HasUsedHintPicker &&
        !TZHintPickerButton.ComesWithPet;

    protected override void Register()
    {
        LevelScreen.Add<TZMegaHintController>();
        LevelScreen.Add<HintPickerController>();
        LevelScreen.Add(LevelEntry.Wand, place =>
            place.Add(new TZMegaHintButton(place.Add(new RoundButton { Picture = "magic-wand" }))));
        LevelScreen.Add(LevelEntry.Picker, place =>
            place.Add(new TZHintPickerButton(place.Add(new RoundButton { Picture = "bullseye" }))));

        AutoPopups.Add(PopupStep.HintTutorial, HintLessons.ShowHintTutorial);
        AutoPopups.Add(
            PopupStep.PickerCompensation, () => HintFeatureManager.Instance?.ShowPickerHintCompensationPopup() == true);

        TZTaskController.Add(
            Announced.Picker, "unlock_picker", "Picker Hint",
            () => IsPickerComing ? Meta.PickerHintUnlockLevel : null);

        Facts.Tell("hint tokens", () => $"{App.Player.Hints} {App.Player.HintPicker} {App.Player.MegaHints}");
        Facts.Tell("free hints", () => HintFeatureManager.Instance?.DebugInfo.Trim());
        Facts.Tell("letters shown", () => WordRegion.Instance?.Lines.Sum(line => line.NumLettersFound));

        // "touch 2" taps the last cell of the board's second word, and "touch CAT" the last cell of CAT.
        Facts.Show("touch", word => WordRegion.Instance!.Lines
            .Where((line, index) => line.Answer == word || $"{index + 1}" == word)
            .Select(line => line.Cells[^1].Object.AtWorld(default)));
    }
}
