using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// One property of one thing while tweens change it. If two tweens move it, the newer one counts. The older one runs on
/// without any effect, but an endless one takes over again afterwards. Punches and shakes are added to it, and leave
/// the thing where it would be without them.
/// </summary>
sealed class Track(object thing, Property property)
{
    readonly Tween?[] carriers = new Tween?[4];
    Tween? shaker;
    Vector4 rest = property.Read(thing), offset, written = property.Read(thing);

    public int Users { get; set; }

    public (object, Property) Key => (thing, property);

    /// <summary>Where the thing would be without punches and shakes.</summary>
    public Vector4 Rest
    {
        get
        {
            // What others have set meanwhile is kept.
            var now = property.Read(thing);
            for (var i = 0; now != written && i < 4; i++)
            {
                if (now[i] != written[i])
                    rest[i] = now[i];
            }

            return rest;
        }
    }

    public void Take(Axes axes, Tween tween)
    {
        for (var i = 0; i < 4; i++)
        {
            if (axes.Has(i))
                carriers[i] = tween;
        }
    }

    public void Carry(Vector4 to, Axes axes, Tween tween)
    {
        var place = Rest;
        for (var i = 0; i < 4; i++)
        {
            if (!axes.Has(i))
                continue;
            if (tween.IsEndless && carriers[i] is { IsOver: true })
                carriers[i] = tween;
            if (carriers[i] == tween)
                place[i] = to[i];
        }

        rest = place;
        Write();
    }

    public void TakeShake(Tween tween) => shaker = tween;

    public void Shake(Vector4 by, Tween tween)
    {
        if (shaker != tween)
            return;

        rest = Rest;
        offset = by;
        Write();
    }

    void Write()
    {
        property.Write(thing, rest + offset);
        written = property.Read(thing);
    }
}
