using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Replaces a label with the level's number on a challenge level. The first time, it also explains what a challenge
/// level is.
/// </summary>
public sealed class KLVChallengeLevelSwap : Component
{
    const string InfoSeen = "cl_infoseen";

    /// <summary>Shown in place of this object.</summary>
    public SceneObject? AlternateControl { get; init; }

    public Label? ChallengeText { get; init; }
    public Label? LevelText { get; init; }

    /// <summary>Whether this screen has room for the explanation.</summary>
    public bool AllowsExplanation { get; init; }

    /// <summary>Whether to replace the label only if the level on the board was built as a challenge level.</summary>
    public bool CheckLoadedLevel { get; init; }

    /// <summary>What a tap on the label does; null for nothing.</summary>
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
                yield return null; // it may load in this frame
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
