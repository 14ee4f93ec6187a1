namespace Glyphora.Client;

/// <summary>Blurs what lies behind its object, as behind a pause.</summary>
public sealed class BlurCanvas : Component
{
    Blur translucentImageSource = null!;

    /// <summary>How far a point is smeared, in design units.</summary>
    public float BlurStrength { get; init; } = 36;

    public void DoBlur()
    {
        translucentImageSource.Refresh();
        translucentImageSource.Enabled = true;
    }

    public void StopBlur() => translucentImageSource.Enabled = false;

    protected override void OnCreate() =>
        translucentImageSource = Object.Add(new Blur { Strength = BlurStrength, Enabled = false });
}
