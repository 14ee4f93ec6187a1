/*
 * Sets up the reminders on the main thread; Clear comes second because it needs them available.
 */
namespace Glyphora.Client;

sealed class LocalNotificationsComponent : AppComponent
{
    public override bool RunInMainThread => true;

    public override void InitializeOnMainThread()
    {
        LocalNotificationsPlugin.Initialize(App.Configuration.AppConfig.GameName, available: true);
        LocalNotificationsPlugin.Clear();
    }
}
