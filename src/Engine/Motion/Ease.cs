namespace Glyphora.Engine;

/// <summary>How a change speeds up and slows down. "Out" curves arrive gently, "In" curves leave gently.</summary>
public enum Ease
{
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,

    /// <summary>Steps back first.</summary>
    InBack,

    /// <summary>Goes a little too far, then settles.</summary>
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
}

public static class Easing
{
    /// <summary>How far a change is after this share of its time. Always 0 at 0 and 1 at 1.</summary>
    public static float At(this Ease ease, float time)
    {
        if (time <= 0)
            return 0;
        if (time >= 1)
            return 1;
        if (ease == Ease.Linear)
            return time;

        // The curves stand in threes: in, out, and in-out, which is both at half size.
        var curve = (ease - Ease.InSine) / 3;
        return ((ease - Ease.InSine) % 3) switch
        {
            0 => In(curve, time),
            1 => 1 - In(curve, 1 - time),
            _ => time < 0.5f ? In(curve, time * 2) / 2 : 1 - In(curve, 2 - time * 2) / 2,
        };
    }

    static float In(int curve, float time) => curve switch
    {
        0 => 1 - MathF.Cos(time * MathF.PI / 2),
        1 => time * time,
        2 => time * time * time,
        3 => time * time * time * time,
        4 => time * time * time * time * time,
        5 => MathF.Pow(2, 10 * (time - 1)),
        6 => 1 - MathF.Sqrt(1 - time * time),
        7 => time * time * (2.70158f * time - 1.70158f),
        8 => -MathF.Pow(2, 10 * (time - 1)) * MathF.Sin((time - 1.075f) * MathF.Tau / 0.3f),
        _ => 1 - Bounce(1 - time),
    };

    /// <summary>Four parabolas, each a quarter as high as the one before.</summary>
    static float Bounce(float time)
    {
        const float steepness = 7.5625f, width = 2.75f;
        var (middle, floor) = time switch
        {
            < 1 / width => (0, 0),
            < 2 / width => (1.5f, 0.75f),
            < 2.5f / width => (2.25f, 0.9375f),
            _ => (2.625f, 0.984375f),
        };
        var away = time - middle / width;
        return steepness * away * away + floor;
    }
}
