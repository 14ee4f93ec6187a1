namespace Glyphora.Client;

/// <summary>
/// How a feature comes into the game. All of it lies in one folder below <c>Features</c>, and one line in
/// <see cref="Features.All"/> names this class.
/// </summary>
public abstract class Feature
{
    /// <summary>A sentence in English, one of those that are shown while the game starts.</summary>
    public virtual string? Tip => null;

    /// <summary>For a feature that has more to say.</summary>
    public virtual IReadOnlyList<string> Tips => Tip is { } tip ? [tip] : [];

    /// <summary>
    /// Whether this product has the feature at all: each word game does, unless it says otherwise. The tuning isn't
    /// known yet when this is asked.
    /// </summary>
    public virtual bool IsInProduct => Product.Current.HasWords;

    /// <summary>Those that this run of the game has, in the order in which they came.</summary>
    public static IReadOnlyList<Feature> Plugged => Stage.One<List<Feature>>();

    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>One that fails keeps no other out.</summary>
    public static void PlugIn(params IEnumerable<Feature> features)
    {
        Stage.One<PrefsSerializationManager>(); // whatever they change is saved from now on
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

    /// <summary>A manager that is made at the start and lives as long as the game does.</summary>
    protected static void AddManager<T>(string tag = "") where T : Component, new() =>
        Managers.AtStart.Add(Template.Of<T>(tag));

    protected static void AddScene(string name, Action<Scene> build) => Stage.Current.Scenes.Add(name, build);
}
