namespace Glyphora.Client;

/// <summary>What a feature's button does. It stands beside any button, whatever that looks like.</summary>
public abstract class MyButton : Component
{
    /// <summary>The feature plays a sound of its own.</summary>
    public bool UseCustomSound { get; init; }

    /// <summary>The button on the same object; null when there is none.</summary>
    protected Button? Button { get; private set; }

    protected override void OnStart()
    {
        Button = Get<Button>();
        if (Button != null)
            Button.Clicked += OnButtonClick;
    }

    /// <summary>Override it with what the button is for, and call the base for what all of them do.</summary>
    protected virtual void OnButtonClick()
    {
        if (!UseCustomSound)
            TZAudioController.Play(ButtonClip.Default);
        NotificationCenter.DefaultCenter.PostNotification(null, Notifications.OnPointerDown);
    }
}

/// <summary>Lets a button be heard. The kit's buttons have it by themselves.</summary>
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
