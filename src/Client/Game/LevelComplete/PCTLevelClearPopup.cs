namespace Glyphora.Client;

/// <summary>
/// The window after a level of Pellicot or Orrinsby. The steps of its show follow one another, and each takes its time.
/// </summary>
public class PCTLevelClearPopup(LevelCompletePopup host) : SiblingLevelClearPopup(host)
{
    protected override float TopBarDelay => 0.25f;

    protected override Sequence PlayStartAnims() => Appear(titleAt: 0, titleSeconds: 0.4f, heroAt: 0.2f);

    protected override Sequence PlayAcornsCreditAnimation(CurrencyStatView total, int earned, int owned) =>
        Squeeze(base.PlayAcornsCreditAnimation(total, earned, owned), until: 0.2f)
            .Insert(0.5f, total.Object.Punch(by: 0.15f, seconds: 0.5f));

    protected override Sequence PlayChapterProgressAnim() =>
        BarView.Advance(Object.Sequence().Wait(0.15f), Ease.Linear, rest: 0.25f);

    protected override Sequence Invite(SceneObject button) => Object.Sequence()
        .Wait(TopBarDelay)
        .Append(button.Grow(1, 0.3f, Ease.OutBack, from: 0.5f))
        .Call(() => button.Breathe(to: 0.9f, seconds: 1));
}
