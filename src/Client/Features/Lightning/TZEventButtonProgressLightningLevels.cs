/*
 * Polls the handler every quarter of a second and shows what it finds: the running clock, the seal
 * of a won level, or nothing. Initialize has to come first, since it sets the handler and the seal
 * that the other methods use. Both endings, the seal and the fading out, set showingFinishedState,
 * after which polling changes nothing more.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Lightning;

/// <summary>
/// The pill that shows the clock. It pulses during the last seconds, and shows a seal when the level is won.
/// </summary>
public sealed class TZEventButtonProgressLightningLevels : TZEventButtonProgress
{
    public const float RefreshSeconds = 0.25f;

    const int LastSeconds = 10;

    LightningLevelsEventHandler lightning = null!;
    SceneObject completedIcon = null!;
    bool showingFinishedState;
    /// <summary>
    /// Stays -1 until the clock has been shown once, which tells a level whose time ran out from
    /// one without lightning.
    /// </summary>
    int shownSeconds = -1;

    public override void Initialize(TZEventHandler handler)
    {
        base.Initialize(handler);
        lightning = (LightningLevelsEventHandler)handler;
        completedIcon = new("Seal", Label.Object, active: false) { Size = new(Object.Height * 1.3f), Rotation = 8 };
        completedIcon.Add(new Artwork { Name = Storm.Seal });
        Object.Sequence().Wait(RefreshSeconds).Call(RefreshUI).Loop().InRealTime();
    }

    public override void Refresh(IDictionary? data) => RefreshUI();

    /// <summary>Stamps the seal on the pill. The end of the level may be waiting for this.</summary>
    public void DoCompleteAnimation()
    {
        // Comes first, so that polling can't fade the pill out during the animation. The blocker
        // goes after 0.1 + 0.5 + 0.5 = 1.1 seconds.
        ShowSeal();
        TZAudioController.Play("LightningSeal");
        completedIcon.Sequence()
            .Append(completedIcon.Fade(1, 0.1f, from: 0))
            .Append(completedIcon.Grow(1, 0.5f, Ease.OutBounce, from: 3.5f))
            .Wait(0.5f)
            .Call(() => WordRegion.Instance?.RemoveLevelCompleteBlocker(LevelCompleteBlockerType.EVENT_POINT_GAIN_V1));
    }

    public void DoCompleteEfx() => Object.Sequence().Wait(0.28f).Call(() => Sparks.Burst(Object, reach: 1.6f));

    void RefreshUI()
    {
        if (showingFinishedState)
            return;

        if (Context == EventButtonPanel.DisplayContext.LevelComplete)
            ShowSeal();
        else if (lightning.IsLightningPeriod)
            ShowClock();
        else if (shownSeconds >= 0)
            RunOut();
        else
            Object.IsOn = false;
    }

    void ShowClock()
    {
        var seconds = lightning.SecondsLeft;
        Object.IsOn = true;
        Label.Text = lightning.GetGameButtonText();
        // Polling sees the same second about four times, but only a change may pulse. The first
        // pulse comes at 9, as 10 isn't below the limit.
        if (seconds != shownSeconds && seconds < LastSeconds)
        {
            Label.Style = Label.Style with { Color = Palette.Glow };
            Label.Object.Punch(0.3f, 0.9f, vibrato: 2, elasticity: 0.5f);
        }

        shownSeconds = seconds;
    }

    void ShowSeal()
    {
        showingFinishedState = completedIcon.IsOn = true;
        // The seal is a child of the label, so a pulse cut off halfway would leave it at the wrong
        // size. For the same reason the label is emptied and not switched off.
        Label.Object.StopTweens(finish: true);
        Label.Text = "";
    }

    void RunOut()
    {
        // Without this, the next poll would start the fade again.
        showingFinishedState = true;
        Object.Fade(0, 1).Then(() => Object.IsOn = false);
    }
}
