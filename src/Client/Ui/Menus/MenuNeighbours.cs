namespace Glyphora.Client;

/// <summary>
/// Stands in for the features that menus and settings lead to, until they exist.
/// Nothing is added here: a feature that comes is called directly, and its stand-in goes.
/// </summary>
public sealed class MenuNeighbours
{
    public static MenuNeighbours Current => Stage.One<MenuNeighbours>();

    public INotificationSettings? Notifications { get; set; }
}

public interface INotificationSettings
{
    bool IsNotificationEnabled { get; set; }
}
