namespace Glyphora.Client;

/// <summary>Connects the toggle on the same object to one of the player's settings.</summary>
public abstract class TZMyToggle : Component
{
    protected Toggle? Toggle { get; private set; }

    protected abstract bool IsFeatureOn { get; }

    protected abstract void OnToggleChange(bool isOn);

    protected override void OnCreate()
    {
        Toggle = Get<Toggle>();
        if (Toggle == null)
            return;

        Toggle.IsOn = IsFeatureOn;
        Toggle.Toggled += OnToggleChange;
    }
}

/// <summary>
/// Switches the sounds. Switching them off also stops the music, which comes back only by its own toggle.
/// </summary>
public sealed class TZToggleSoundToggle : TZMyToggle
{
    protected override bool IsFeatureOn => TZAudioController.Instance?.IsSoundEnabled() != false;

    protected override void OnToggleChange(bool isOn)
    {
        TZAudioController.Instance?.Sound.SetEnabled(isOn, isTracking: true);
        if (!isOn && Object.Parent?.Find<TZToggleMusicToggle>()?.Get<Toggle>() is { IsOn: true } music)
            music.Click();
    }
}

public sealed class TZToggleMusicToggle : TZMyToggle
{
    protected override bool IsFeatureOn => TZAudioController.Instance?.IsMusicEnabled() != false;

    protected override void OnToggleChange(bool isOn) =>
        TZAudioController.Instance?.Music.SetEnabled(isOn, updateMusic: true);
}

public sealed class TZToggleNotificationsToggle : TZMyToggle
{
    protected override bool IsFeatureOn => LocalNotificationsPlugin.AllOn;

    protected override void OnToggleChange(bool isOn)
    {
        if (isOn)
            LocalNotificationsPlugin.EnableNotifications();
        else
            LocalNotificationsPlugin.DisableNotifications();
    }
}
