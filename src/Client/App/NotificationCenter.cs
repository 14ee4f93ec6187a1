using System.Collections;

namespace Glyphora.Client;

/// <param name="Sender">The object that posts the notification; most have none.</param>
public sealed record Notification(object? Sender, string Name, IDictionary? Data = null);

/// <summary>
/// How areas of the game tell each other what happens without knowing each other. Whoever registers for a name has
/// its method of that name called, with the notification if the method takes one. The names are constants: see
/// <see cref="Notifications"/>.
/// </summary>
public sealed class NotificationCenter
{
    readonly Dictionary<string, List<Component>> notifications = [];

    /// <summary>
    /// Removes observers when their scene is unloaded. Otherwise those of a name that is never posted would stay in
    /// memory.
    /// </summary>
    public NotificationCenter() => Stage.Current.Scenes.Unloaded += _ =>
    {
        foreach (var observers in notifications.Values)
            Forget(observers);
    };

    public static NotificationCenter DefaultCenter => Stage.One<NotificationCenter>();

    public void AddObserver(Component observer, string name)
    {
        if (name == "")
            return;

        if (!observer.AnswersTo(name))
        {
            Log.Error($"{observer.GetType().Name} wants to hear {name}, but has no method of that name.");
            return;
        }

        var observers = notifications.GetOrDefault(name, []);
        if (!observers.Contains(observer))
            observers.Add(observer);
    }

    public void RemoveObserver(Component observer, string name)
    {
        if (notifications.TryGetValue(name, out var observers) && observers.Remove(observer) && observers.Count == 0)
            notifications.Remove(name);
    }

    public void PostNotification(object? sender, string name, IDictionary? data = null) =>
        PostNotification(new Notification(sender, name, data));

    /// <summary>
    /// Calls every observer before it returns. Observers may register and unregister while this runs: one that
    /// registers is still called, and one that unregisters keeps no other from being called.
    /// </summary>
    public void PostNotification(Notification notification)
    {
        if (!notifications.TryGetValue(notification.Name, out var observers))
            return;

        var told = new HashSet<Component>(); // a position wouldn't do: the others move up when one leaves
        while (observers.Find(told.Add) is { } next)
            next.Alive()?.Object.Send(notification.Name, notification);
        Forget(observers);
    }

    static void Forget(List<Component> observers) => observers.RemoveAll(observer => observer.IsDestroyed);
}
