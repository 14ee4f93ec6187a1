namespace Glyphora.Client;

/// <summary>The window after a level of Pellicot or Orrinsby. Its show takes a little more time.</summary>
public class PCTLevelClearPopup(LevelCompletePopup host) : SiblingLevelClearPopup(host)
{
    protected override Sequence PlayChapterProgressAnim() => BarView.Advance(countAt: 0.9f);

    protected override Sequence Invite(SceneObject button) => Object.Sequence()
        .Wait(0.25f)
        .Append(button.Grow(1, 0.3f, Ease.OutBack, from: 0.5f));

    protected override void Pulse(SceneObject button) => button.Breathe(to: 0.9f, seconds: 1);
}
