namespace Glyphora.Debug;

/// <summary>What every page derives from, with itself as <typeparamref name="T"/>.</summary>
public abstract class VelmoraSROptionsParent<T> : OptionPage where T : OptionPage, new()
{
    public static T Instance => OptionPages.Get<T>();

    /// <summary>
    /// Call this when a value changes after its option was used, or from elsewhere. It does nothing for a page that
    /// nobody has opened.
    /// </summary>
    public static void NotifyPropertyChanged(string name) => OptionPages.FindMade<T>()?.DoOnPropertyChanged(name);
}
