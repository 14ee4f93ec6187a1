using System.Collections;

namespace Glyphora.Client;

/// <summary>Shows a tag beside the level's number on a challenge level. The first time, it also explains it.</summary>
public sealed class KLVChallengeLevelSwap(TagSign challengeText) : Component
{
    const string InfoSeen = "cl_infoseen";

    /// <summary>Whether this screen has room for the explanation.</summary>
    public bool AllowsExplanation { get; init; }

    /// <summary>Whether this is about the level on the board. Otherwise it is about the player's next one.</summary>
    public bool CheckLoadedLevel { get; init; }

    protected override void OnCreate() => challengeText.Object.IsOn = false;

    protected override void OnStart()
    {
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        Run(Init());
    }

    IEnumerator Init()
    {
        if (CheckLoadedLevel && LevelContext.Current.LevelOnBoard == null)
            yield return null; // it may load in this frame

        var isChallenge = CheckLoadedLevel
            ? LevelContext.Current.LevelOnBoard is { IsChallengeLevel: true }
            : WordLevelGen.CLFIsFeatureActive && WordLevelGen.CLFIsLevelInterval;
        challengeText.Text = Texts.Say("challenge_level_upper", "CHALLENGE LEVEL");
        challengeText.Object.IsOn = isChallenge;
        if (isChallenge && AllowsExplanation && !Stage.Settings.HasKey(InfoSeen))
        {
            TZWindowManager.Instance?.ShowUGUIMonolith<TZChallengeLevelFlyout>()
                .WhenSeen(() => Stage.Settings.SetInt(InfoSeen, 1));
        }
    }

    void OnLocalize() => Run(Init());

    /// <summary>The player may be on another level now.</summary>
    void OnServerSync() => Run(Init());
}
