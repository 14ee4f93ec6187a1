using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

public enum SFXType
{
    SmallExplosion,
    MediumExplosion,
    LargeExplosion,
    SmallPop,
}

/// <summary>Shows short bursts of sparks for features. A burst removes itself when it is over.</summary>
public static class TZSFXController
{
    const float BirthSeconds = 0.05f;

    /// <param name="playImmediate">
    /// Whether to start the burst at once. Otherwise the caller starts it with <see cref="Particles.Play"/>.
    /// </param>
    public static Particles PlaySFX(SFXType reqType, SceneObject parent, bool playImmediate = true)
    {
        var (count, speed, size) = reqType switch
        {
            SFXType.SmallPop => (12, 260f, 14f),
            SFXType.SmallExplosion => (24, 420f, 18f),
            SFXType.MediumExplosion => (48, 700f, 24f),
            _ => (90, 1050f, 30f),
        };
        var burst = new SceneObject($"{reqType}", parent);
        var sparks = burst.Add(new Particles
        {
            Rate = count / BirthSeconds, Duration = BirthSeconds, Life = (0.35f, 0.8f), Speed = (speed * 0.3f, speed),
            Size = (size * 0.4f, size), Sizes = [0.6f, 1, 0], Drag = 3, Gravity = new(0, -500),
            Tints = [Palette.Glow, SKColors.White, Theme.Skin.Price.Light, Theme.Skin.Alert.Light],
        });
        burst.Add<Passing>();
        return playImmediate ? sparks.Play() : sparks;
    }

    /// <summary>Removes its object when the sparks on it have gone.</summary>
    sealed class Passing : Component
    {
        bool hasBegun;

        protected override void OnUpdate()
        {
            var sparks = Get<Particles>()!;
            hasBegun |= !sparks.IsOver;
            if (hasBegun && sparks.IsOver)
                Object.Destroy();
        }
    }
}
