/*
 * Declares an app component that adds nothing to its base class.
 */
namespace Glyphora.Client.Device;

sealed class LocalNotificationsComponent : AppComponent;
