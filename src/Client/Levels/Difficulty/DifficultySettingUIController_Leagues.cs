namespace Glyphora.Client;

/// <summary>Shows the mode on the clubs' screen, once the player may choose it.</summary>
public sealed class DifficultySettingUIController_Leagues : MonoSingleton<DifficultySettingUIController_Leagues>
{
    /// <summary>The object with everything about the difficulty. The next two are in it, one for each mode.</summary>
    public required SceneObject DifficultySettingGroup { get; init; }
    public required SceneObject NormalDifficulty { get; init; }
    public required SceneObject ChallengingDifficulty { get; init; }

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.UpdateDifficultySettingIcon_Leagues, UpdateDifficultySettingIcon_Leagues);
        DifficultySettingGroup.IsOn =
            LevelContext.Current.PlayerLevel >= LevelContext.Current.Econ.DifficultySettingPromptLevel;
        UpdateDifficultySettingIcon_Leagues();
    }

    void UpdateDifficultySettingIcon_Leagues()
    {
        var isNormal = DifficultySettingManager.Instance.GetMode() == DifficultyMode.Normal;
        NormalDifficulty.IsOn = isNormal;
        ChallengingDifficulty.IsOn = !isNormal;
    }
}
