namespace Glyphora.Client;

/// <summary>Pulls the particles of a system to a point, all at the same speed.</summary>
public sealed class ParticleAttraction(Particles ps) : Component
{
    const float LastMoment = 0.01f;

    /// <summary>Raised for each particle that is at the point in this frame.</summary>
    public event Action? OnParticleHitCallback;

    /// <summary>The object to which the particles are pulled. By default, it is this component's own.</summary>
    public SceneObject? EndPoint { get; set; }

    /// <summary>The speed, in world units per second.</summary>
    public float AttractionSpeed { get; set; } = 1;

    public bool DestroyWhenReached { get; set; }

    /// <summary>The distance at which a particle counts as arrived, in world units.</summary>
    public float DestroyRadius { get; set; } = 0.05f;

    protected override void OnUpdate()
    {
        if (ps.IsOver)
            return;

        var target = ps.Object.FromWorld((EndPoint.Alive() ?? Object).ToWorld.Translation);
        var step = Stage.Clock.Delta * AttractionSpeed * SceneObject.WorldUnit;
        var hits = 0;
        foreach (ref var one in ps.Live)
        {
            var way = target - one.Position;
            one.Position += way.Length() > step ? way * step / way.Length() : way;
            if ((target - one.Position).Length() >= DestroyRadius * SceneObject.WorldUnit)
                continue;

            hits++;
            if (DestroyWhenReached)
                one.Life = Math.Min(one.Life, one.Age + LastMoment);
        }

        for (var i = 0; i < hits; i++)
            OnParticleHitCallback?.Invoke();
    }
}
