using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// A scene that is being loaded. Its progress stays at 0.9 until it may be activated; only then are its objects made.
/// </summary>
public sealed class SceneLoad : IAwaited
{
    internal const float Ready = 0.9f;

    internal SceneLoad(string name, bool single)
    {
        Name = name;
        IsSingle = single;
    }

    public string Name { get; }

    public float Progress { get; internal set; }

    /// <summary>
    /// Whether the scene may be activated when it is loaded. To hold it back, set this to false at once.
    /// </summary>
    public bool MayActivate { get; set; } = true;

    public bool IsOver => Progress >= 1;

    /// <summary>The scene, once it is active; null when it could not be made.</summary>
    public Scene? Scene { get; internal set; }

    internal bool IsSingle { get; }

    /// <summary>The scene with all its objects, one frame before it is activated.</summary>
    internal Scene? Furnished { get; set; }

    /// <summary>Whether it could be furnished.</summary>
    internal bool IsComplete { get; set; }
}

/// <summary>The scenes that are there. Several can live side by side; new objects go to the active one.</summary>
public sealed class Scenes
{
    readonly Stage stage;
    readonly Dictionary<string, Action<Scene>> builders = [];
    readonly List<SceneLoad> loads = [];
    readonly List<Scene> loaded = [];
    Scene active;

    internal Scenes(Stage stage)
    {
        this.stage = stage;
        Lasting = active = new("Lasting", stage) { IsLoaded = true };
        Lasting.Ground.IsOn = true;
        loaded.Add(Lasting);
    }

    public event Action<Scene>? Loaded;

    public event Action<Scene>? Unloaded;

    /// <summary>The loaded scenes, in the order in which they are drawn.</summary>
    public IReadOnlyList<Scene> All => loaded;

    /// <summary>
    /// The scene that is never unloaded. What stands here survives every change of scenes, and is drawn above them.
    /// </summary>
    public Scene Lasting { get; }

    public Scene Active
    {
        get => active;
        set => active = value.IsLoaded ? value : throw new InvalidOperationException($"{value.Name} is not loaded.");
    }

    /// <summary>Says how a scene is furnished. Its objects are created together when it is complete.</summary>
    public void Add(string name, Action<Scene> build) => builders[name] = build;

    public bool Knows(string name) => builders.ContainsKey(name);

    public Scene? Find(string name) => loaded.Find(scene => scene.Name == name);

    /// <param name="single">Whether all other scenes are unloaded when this one is there.</param>
    public SceneLoad Load(string name, bool single = false)
    {
        if (!Knows(name))
            throw new ArgumentException($"There is no scene {name}.");

        var load = new SceneLoad(name, single);
        loads.Add(load);
        return load;
    }

    public void Unload(Scene scene)
    {
        if (scene == Lasting || !loaded.Remove(scene))
            return;

        scene.IsLoaded = false;
        scene.Ground.DestroyNow();
        if (active == scene)
            active = loaded.FindLast(other => other != Lasting) ?? Lasting;

        foreach (var listener in Delegate.EnumerateInvocationList(Unloaded))
            Log.Try(() => listener(scene), $"A listener failed after {scene.Name} was unloaded");
    }

    /// <summary>Lets an object survive changes of scenes.</summary>
    public void Keep(SceneObject thing) => thing.MoveTo(Lasting.Ground);

    /// <summary>The first component of this kind in all scenes.</summary>
    public T? Find<T>(bool evenInactive = false) where T : class => FindAll<T>(evenInactive).FirstOrDefault();

    public IEnumerable<T> FindAll<T>(bool evenInactive = false) where T : class =>
        loaded.ToArray().SelectMany(scene => scene.Ground.FindAll<T>(evenInactive));

    internal void Fit(Vector2 canvas)
    {
        foreach (var scene in loaded)
            scene.Fit(canvas);
    }

    internal void Advance()
    {
        for (var i = 0; i < loads.Count; i++)
        {
            var load = loads[i];
            load.Progress = SceneLoad.Ready;
            if (!load.MayActivate)
                continue;

            if (load.Furnished is not { } scene)
            {
                Furnish(load);
                continue;
            }

            loads.RemoveAt(i--);
            Activate(load, scene);
        }
    }

    /// <summary>
    /// Makes the scene's objects. They are created in the next frame, since both together would take too long for one.
    /// </summary>
    void Furnish(SceneLoad load)
    {
        var before = active;
        var scene = active = load.Furnished = new(load.Name, stage) { IsLoaded = true };
        loaded.Insert(loaded.Count - 1, scene); // so that its parts find each other
        load.IsComplete = Log.Try(() => builders[load.Name](scene), $"The scene {load.Name} could not be built");
        loaded.Remove(scene);
        active = before;
    }

    void Activate(SceneLoad load, Scene scene)
    {
        var leaving = load.IsSingle ? loaded.Where(other => other != Lasting).ToArray() : [];
        var before = active;
        active = scene;
        loaded.Insert(loaded.Count - 1, scene);
        scene.Fit(stage.Screen.Canvas);

        foreach (var old in leaving)
            Unload(old);
        if (load.IsComplete)
            scene.Ground.IsOn = true;
        if (!load.IsSingle && before.IsLoaded && before != Lasting)
            active = before;

        load.Scene = load.IsComplete ? scene : null;
        load.Progress = 1;
        if (!load.IsComplete)
        {
            Unload(scene);
            return;
        }

        foreach (var listener in Delegate.EnumerateInvocationList(Loaded))
            Log.Try(() => listener(scene), $"A listener failed after {scene.Name} was loaded");
    }
}
