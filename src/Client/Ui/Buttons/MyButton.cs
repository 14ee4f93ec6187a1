namespace Glyphora.Client;

/// <summary>
/// The action of a feature's button. It is added to the object of any button, whatever that looks like.
/// </summary>
public abstract class MyButton : Component
{
    /// <summary>Whether the feature plays its own sound.</summary>
    public bool UseCustomSound { get; init; }

    /// <summary>The button on the same object; null when there is none.</summary>
    protected Button? Button { get; private set; }

    protected override void OnStart()
    {
        Button = Get<Button>();
        if (Button != null)
            Button.Clicked += OnButtonClick;
    }

    /// <summary>
    /// Called at each click. Override it with the button's action, and call the base for what all of them do.
    /// </summary>
    protected virtual void OnButtonClick()
    {
        if (!UseCustomSound)
            TZAudioController.Play(ButtonClip.Default);
        Bus.Post(null, Notifications.OnPointerDown);
    }
}

/// <summary>Adds a sound to a button. The kit's buttons have one by themselves.</summary>
public sealed class TZButtonSound : Component
{
    public void PlaySound() => TZAudioController.Play(ButtonClip.Default);

    protected override void OnStart()
    {
        if (Get<Button>() is { } button && Get<MyButton>() == null) // that one makes the sound itself
            button.Clicked += PlaySound;
        else
            Enabled = false;
    }
}
