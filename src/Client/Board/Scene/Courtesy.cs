namespace Glyphora.Client;

/// <summary>Fades a thing while it is in the way of another. It can't be touched then.</summary>
sealed class Courtesy(SceneObject thing)
{
    const float LeaveSeconds = 0.1f, ReturnSeconds = 0.2f;

    /// <summary>The wait before the thing returns, so that it doesn't blink between a word and its praise.</summary>
    const float ReturnsAfter = 0.3f;

    readonly Group group = thing.GetOrAdd<Group>();
    Tween? fading;
    bool isNew = true;

    /// <param name="atOnce">Without fading, since it has only just come, or isn't seen anyway.</param>
    public void MakeWay(bool isInTheWay, bool atOnce = false)
    {
        if (group.ReceivesTouches == isInTheWay)
        {
            group.ReceivesTouches = !isInTheWay;
            fading?.Stop();
            if (isNew || atOnce)
                group.Alpha = isInTheWay ? 0 : 1;
            else if (isInTheWay)
                fading = thing.Fade(0, LeaveSeconds).InRealTime();
            else
                fading = thing.Fade(1, ReturnSeconds).After(ReturnsAfter).InRealTime();
        }

        isNew = false;
    }
}
