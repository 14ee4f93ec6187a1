namespace Glyphora.Client;

/// <summary>Pulls the particles of a system to a point, all at the same speed.</summary>
public sealed class ParticleAttraction(Particles ps) : Component
{
    const float LastMoment = 0.01f;

    /// <summary>A particle is at the point, in this frame.</summary>
    public event Action? OnParticleHitCallback;

    /// <summary>Without one, its own object.</summary>
    public SceneObject? EndPoint { get; set; }

    /// <summary>In world units a second.</summary>
    public float AttractionSpeed { get; set; } = 1;

    public bool DestroyWhenReached { get; set; }

    /// <summary>So near counts as there, in world units.</summary>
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
