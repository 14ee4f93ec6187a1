namespace Glyphora.Debug;

/// <summary>A red tag at the upper edge with the date and time that a tester has travelled to.</summary>
public sealed class VLMDateTimeDisplay : MonoSingleton<VLMDateTimeDisplay>
{
    const double Pause = 1;

    TagSign label = null!;
    double nextLook;

    public static void UpdateDateTimeDisplay() => Instance?.Refresh();

    protected override void InitMonoSingleton()
    {
        var place = new SceneObject("SimulatedDate", Object) { Anchor = new(0.5f, 1), Y = -24, Size = new(10, 44) };
        label = place.Add(new TagSign { Tone = Tone.Alert });
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (label.Object.IsOn && Stage.Clock.RealNow >= nextLook)
            Refresh();
    }

    void Refresh()
    {
        nextLook = Stage.Clock.RealNow + Pause;
        label.Object.IsOn = DateTimeCheat.Seconds != 0;
        label.Text = DateTimeCheat.GetSimulatedDate();
    }
}
