namespace Glyphora.Client;

/// <summary>A manager that stands in a scene. There is one at a time; a second one removes itself.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>
{
    sealed class Place
    {
        public T? Instance;
        public bool SearchedFailed;
    }

    /// <summary>The instance in a loaded scene, or null.</summary>
    public static T? Instance
    {
        get
        {
            var place = Stage.One<Place>();
            if (place.Instance.Alive() == null)
            {
                // One failed search is enough: an instance that is created later registers itself.
                place.Instance = place.SearchedFailed ? null : Stage.Current.Scenes.Find<T>();
                place.SearchedFailed |= place.Instance == null;
            }

            return place.Instance;
        }
    }

    protected override void OnCreate()
    {
        var place = Stage.One<Place>();
        if (place.Instance.Alive() is { } other && other != this)
        {
            Log.Warning($"{Object.Name} - Another instance of this MonoSingleton already exists ({other.Object.Name})");
            Object.Destroy();
            return;
        }

        place.Instance = (T)this;
        InitMonoSingleton();
    }

    /// <summary>Sets up the instance.</summary>
    protected virtual void InitMonoSingleton()
    {
    }
}

/// <summary>Marks a self-generating manager that survives every change of scenes.</summary>
public interface ILasting;

/// <summary>
/// A manager that is created when it is first used. It is destroyed with the scene in which it was created.
/// </summary>
public abstract class MonoSingletonSelfGenerating<T> : Component where T : MonoSingletonSelfGenerating<T>, new()
{
    sealed class Place
    {
        public T? Instance;
    }

    public static bool InstanceExists => Stage.One<Place>().Instance.Alive() != null;

    public static T Instance
    {
        get
        {
            var place = Stage.One<Place>();
            if (place.Instance.Alive() is { } known)
                return known;

            var found = Stage.Current.Scenes.FindAll<T>().ToList();
            if (found.Count > 1)
            {
                var report = found.Select((one, index) => $"\n instances[{index}] = {one.Object.Name}");
                D.LogClientError(
                    $"{typeof(T).FullName} found: {found.Count} (more details below){string.Concat(report)}");
            }

            place.Instance = found.LastOrDefault() ?? new T();
            if (found.Count == 0)
                Generate(place.Instance);
            return place.Instance;
        }
    }

    /// <summary>
    /// Adds the instance to a scene. It is already registered, so that the code that it starts can ask for it.
    /// </summary>
    static void Generate(T instance)
    {
        var scenes = Stage.Current.Scenes;
        var ground = (instance is ILasting ? scenes.Lasting : scenes.Active).Ground;
        new SceneObject($"{typeof(T).FullName}_(self-generated)", ground).Add(instance);
    }
}

/// <summary>
/// A service that features use through <c>Instance</c>. It is the same one for the whole run of the game.
/// </summary>
public abstract class DefaultHandler<T> : MonoSingletonSelfGenerating<T>, ILasting where T : DefaultHandler<T>, new()
{
    protected sealed override void OnCreate() => AwakeLogic();

    /// <summary>Sets up the handler before it is used.</summary>
    protected virtual void AwakeLogic()
    {
    }
}
