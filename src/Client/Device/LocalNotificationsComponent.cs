namespace Glyphora.Client.Device;

sealed class LocalNotificationsComponent : AppComponent
{
    public override bool RunInMainThread => true;
}
