namespace Glyphora.Client;

/// <summary>A glance of light on something that helps, for a player who has done nothing for a while.</summary>
/// <param name="shine">Invisible but for that moment.</param>
public sealed class HintReminderAnimation(SceneObject shine) : Component
{
    const double IdleSeconds = 13;

    double next;

    protected override void OnStart() => SetNextTime();

    protected override void OnUpdate()
    {
        if (Stage.Input.Pointer.IsDown)
            SetNextTime();
        if (Stage.Clock.Now < next)
            return;

        SetNextTime();
        shine.Sequence().Append(shine.Fade(1, 0.3f)).Wait(0.5f).Append(shine.Fade(0, 0.5f));
    }

    void SetNextTime() => next = Stage.Clock.Now + IdleSeconds;
}
