namespace Glyphora.Client;

/// <summary>
/// Adds a feature to the game. All of a feature's code lies in one folder below <c>Features</c>, and one line in
/// <see cref="Features.All"/> names this class.
/// </summary>
public abstract class Feature
{
    /// <summary>Sentences in English, of which one is shown while the game starts.</summary>
    public virtual IReadOnlyList<string> Tips => [];

    /// <summary>
    /// Whether this product has the feature at all. By default, every word game does. When this is asked, the server's
    /// settings aren't known yet.
    /// </summary>
    public virtual bool IsInProduct => Product.Current.HasWords;

    /// <summary>The features of this run of the game, in the order in which they were added.</summary>
    public static IReadOnlyList<Feature> Plugged => Stage.One<List<Feature>>();

    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Adds features to the game. If one fails, the others are still added.</summary>
    public static void PlugIn(params IEnumerable<Feature> features)
    {
        Stage.One<PrefsSerializationManager>(); // from now on, every change is saved
        foreach (var feature in features.Where(feature => feature.IsInProduct))
        {
            Stage.One<List<Feature>>().Add(feature);
            Log.Try(feature.Register, $"{feature.GetType().Name} could not be plugged in");
        }
    }

    /// <summary>
    /// Adds the feature to the game's lists: managers, scenes, listeners, entries, actions and facts. It runs once,
    /// before the first frame, and so it only registers: it reads no file, asks no server and paints nothing.
    /// </summary>
    protected abstract void Register();

    /// <summary>Adds a manager that is made at the start and lives as long as the game does.</summary>
    protected static void AddManager<T>(string tag = "") where T : Component, new() =>
        Managers.AtStart.Add(Template.Of<T>(tag));

    protected static void AddScene(string name, Action<Scene> build) => Stage.Current.Scenes.Add(name, build);
}
