namespace Glyphora.Client;

/// <summary>The window after a level of Pellicot or Orrinsby. Its show takes a little more time.</summary>
public class PCTLevelClearPopup(LevelCompletePopup host) : SiblingLevelClearPopup(host)
{
    protected override Sequence PlayChapterProgressAnim() => BarView.Advance(countAt: 0.9f).Wait(0.25f);

    protected override void Pulse(SceneObject button) => button.Breathe(to: 0.9f, seconds: 1);
}
