namespace Glyphora.Client;

/// <summary>The switches that every settings popup has.</summary>
static class SettingsSwitches
{
    public static T SoundSwitches<T>(this T flow) where T : Flow
    {
        flow.Feature<TZToggleSoundToggle>("speaker", "sound", "Sound")
            .Feature<TZToggleMusicToggle>("musical-notes", "music", "Music")
            .Feature<TZToggleNotificationsToggle>("bell", "notifications", "Notifications");
        return flow;
    }

    static Flow Feature<T>(this Flow flow, string picture, string key, string text) where T : TZMyToggle, new()
    {
        flow.Switch(out var toggle, picture, key, text, switched: null);
        toggle.Object.Add<T>();
        return flow;
    }
}
