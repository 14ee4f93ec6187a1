namespace Glyphora.Client.Features.ChallengeWords;

/// <summary>Lights the first challenge word and explains it. It returns until its button has been pressed.</summary>
public sealed class TZChallengeWordsFTUXPopup : TZHintButtonDemoPopup
{
    const float BelowWord = 110;

    protected override bool EndsWithHint => false;

    protected override SceneObject? TargetButtonObject => TZChallengeWordsManager.Instance?.Word?.Object;

    protected override void Explain(Card card) => card
        .Title(out _, "challenge_word_upper", "CHALLENGE WORD")
        .Art(out _, "coin", height: 150)
        .Text(out _, "challenge_word_ftux", "This word is a tough one. Find it, and its coins are yours!")
        .Primary(out _, "gotit_upper", "GOT IT", Finish);

    /// <summary>There is nothing to tap.</summary>
    protected override void PointAtFreeTry(SceneObject above) { }

    protected override void OnLateUpdate()
    {
        if (TargetButtonObject is { } line)
            Panel.Y = Panel.PositionOn(line).Y - BelowWord - Panel.Height / 2;
    }

    void Finish()
    {
        TZChallengeWordsManager.FinishFTUX();
        Close();
    }
}
