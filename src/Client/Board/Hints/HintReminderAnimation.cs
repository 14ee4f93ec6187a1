namespace Glyphora.Client;

/// <summary>Lets a button that helps shine for a moment when the player has done nothing for a while.</summary>
/// <param name="shine">The light, which is invisible at other times.</param>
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
