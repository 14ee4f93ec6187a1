namespace Glyphora.Debug;

/// <summary>What every page derives from, with itself as <typeparamref name="T"/>.</summary>
public abstract class VelmoraSROptionsParent<T> : OptionPage where T : OptionPage, new()
{
    public static T Instance => OptionPages.Get<T>();

    /// <summary>
    /// For what changes later than within an option, or elsewhere. A page that nobody has opened isn't made for it.
    /// </summary>
    public static void NotifyPropertyChanged(string name) => OptionPages.FindMade<T>()?.DoOnPropertyChanged(name);
}
