using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// How features speak and listen on the game's <see cref="NotificationCenter"/>. Whoever wants to know who hears a
/// notification, or who posts it, looks for the references of its name.
/// </summary>
public static class Bus
{
    /// <summary>
    /// Calls a method whenever a notification of its name is posted, as long as the method's object is active. If other
    /// components of this object have a method of that name, these are called, too.
    /// </summary>
    public static void Hear(string name, Delegate method)
    {
        if (method is { Target: Component observer } && method.Method.Name == name)
            NotificationCenter.DefaultCenter.AddObserver(observer, name);
        else
            Log.Error($"{method.Method.Name} wants to hear {name}, but a notification calls the method of its name.");
    }

    public static void Hear(Enum name, Delegate method) => Hear($"{name}", method);

    public static void Post(object? sender, string name, IDictionary? data = null) =>
        NotificationCenter.DefaultCenter.PostNotification(sender, name, data);
}
