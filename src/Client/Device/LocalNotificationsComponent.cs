/*
 * Asks, through its single override, to run in the main thread.
 */
namespace Glyphora.Client;

sealed class LocalNotificationsComponent : AppComponent
{
    public override bool RunInMainThread => true;
}
