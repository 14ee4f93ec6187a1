using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Stands on a label that shows the number of the level. On a challenge level it says so instead, and the first time
/// it has that explained.
/// </summary>
public sealed class KLVChallengeLevelSwap : Component
{
    const string InfoSeen = "cl_infoseen";

    /// <summary>Shown in place of this object.</summary>
    public SceneObject? AlternateControl { get; init; }

    public Label? ChallengeText { get; init; }
    public Label? LevelText { get; init; }

    /// <summary>This screen has room for the explanation.</summary>
    public bool AllowsExplanation { get; init; }

    /// <summary>The level on the board has to be a challenge level itself.</summary>
    public bool CheckLoadedLevel { get; init; }

    /// <summary>What a tap on the label does, where it leads on to the level.</summary>
    public Action? OnClick { get; init; }

    protected override void OnCreate()
    {
        if (OnClick != null)
            Object.GetOrAdd<Button>().Clicked += OnClick;
    }

    protected override void OnStart() => Run(Init());

    IEnumerator Init()
    {
        if (!WordLevelGen.CLFIsFeatureActive || !WordLevelGen.CLFIsLevelInterval)
            yield break;

        if (CheckLoadedLevel)
        {
            if (LevelContext.Current.LevelOnBoard == null)
                yield return null; // it may only just be coming
            if (LevelContext.Current.LevelOnBoard is not { IsChallengeLevel: true })
                yield break;
        }

        if (ChallengeText != null)
        {
            ChallengeText.Text = Localization.Localize("challenge_level_upper", "CHALLENGE LEVEL");
            ChallengeText.Object.IsOn = true;
        }

        var level = MetricSystem.Abbreviate(
            LevelContext.Current.PlayerLevel, 2, maxValueWithoutAbbr: 10000, withSpaces: false);
        LevelText?.Text = $"{Localization.Localize("level_upper", "LEVEL")} {level}";
        if (AllowsExplanation && !Stage.Settings.HasKey(InfoSeen))
        {
            TZWindowManager.Instance?.ShowUGUIMonolith<TZChallengeLevelFlyout>();
            Stage.Settings.SetInt(InfoSeen, 1);
        }

        if (AlternateControl != null)
        {
            AlternateControl.IsOn = true;
            Object.IsOn = false;
        }
    }
}
