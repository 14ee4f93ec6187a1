namespace Glyphora.Client;

/// <summary>Fades what stands at the upper edge of a window while a notice lies there.</summary>
sealed class MakesWay : Component
{
    Courtesy? courtesy;

    protected override void OnLateUpdate() =>
        (courtesy ??= new(Object)).MakeWay(Momentary.Covers(Object, isInWindow: true));
}
