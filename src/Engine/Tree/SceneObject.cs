using System.Runtime.InteropServices;

namespace Glyphora.Engine;

/// <summary>
/// A thing in a scene: a rectangle with a place in the tree, and components that make it do something.
/// </summary>
public sealed partial class SceneObject : IMortal
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool isOn;
    bool hasEnded;

    /// <summary>Makes an object in a parent, or in the active scene.</summary>
    /// <param name="active">
    /// An inactive object can be furnished in peace: its components are created when it is first switched on.
    /// </param>
    public SceneObject(string name, SceneObject? parent = null, bool active = true)
        : this(name, parent ?? Stage.Current.Scenes.Active.Ground, Stage.Current, active)
    {
    }

    internal SceneObject(string name, SceneObject? parent, Stage stage, bool active)
    {
        Name = name;
        Stage = stage;
        isOn = active;
        Parent = parent;
        parent?.children.Add(this);
        IsActive = active && parent?.IsActive != false;
        Layer = parent?.Layer ?? 0;
        if (active)
            parent?.LayoutChanged();
    }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>From 0 to 31; a camera chooses the layers it shows.</summary>
    public int Layer
    {
        get;
        set
        {
            field = value;
            Stage.Screen.Redraw();
        }
    }

    public Stage Stage { get; }

    public Scene? Scene => Ground.OwnScene;

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>Whether the object itself is switched on. It is active when all its parents are too.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value || IsDestroyed)
                return;

            isOn = value;
            Stage.Screen.Redraw();
            Refresh();
            Parent?.LayoutChanged();
        }
    }

    /// <summary>Whether the object and all its parents are switched on.</summary>
    public bool IsActive { get; private set; }

    /// <summary>
    /// Whether the object counts as absent. It does so from the moment in which it is to be destroyed.
    /// </summary>
    public bool IsDestroyed { get; private set; }

    /// <summary>The place among its parent's children. Later ones lie above earlier ones.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null)
                return;

            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.LayoutChanged();
            Stage.Screen.Redraw();
        }
    }

    internal Scene? OwnScene { get; set; }

    /// <summary>The children, for walks through the whole tree during which nothing changes.</summary>
    internal ReadOnlySpan<SceneObject> ChildSpan => CollectionsMarshal.AsSpan(children);

    internal ReadOnlySpan<Component> ComponentSpan => CollectionsMarshal.AsSpan(components);

    SceneObject Ground => Parent?.Ground ?? this;

    /// <summary>
    /// Adds a component. On an active object it is created and enabled before this returns, so set what it needs in
    /// the initialiser.
    /// </summary>
    public T Add<T>(T component) where T : Component
    {
        component.Attach(this);
        components.Add(component);
        Stage.Screen.Redraw();
        if (IsActive)
        {
            component.Create();
            component.Work(component.Enabled && IsActive && !IsDestroyed);
        }

        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>The first component of this kind.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of this kind on the object or below it.</summary>
    public T? Find<T>(bool evenInactive = false) where T : class => FindAll<T>(evenInactive).FirstOrDefault();

    /// <summary>All components of this kind on the object and below it, in the order of the tree.</summary>
    public IEnumerable<T> FindAll<T>(bool evenInactive = false) where T : class
    {
        if (IsDestroyed || !IsOn && !evenInactive)
            yield break;

        foreach (var component in components.ToArray())
        {
            if (component is T found)
                yield return found;
        }

        foreach (var child in children.ToArray())
        {
            foreach (var found in child.FindAll<T>(evenInactive))
                yield return found;
        }
    }

    /// <summary>The nearest component of this kind on the object or above it.</summary>
    public T? FindAbove<T>() where T : class
    {
        for (var thing = this; thing != null; thing = thing.Parent)
        {
            if (thing.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The first object of this name below, inactive ones included.</summary>
    public SceneObject? FindChild(string name)
    {
        foreach (var child in children)
        {
            if (!child.IsDestroyed && (child.Name == name ? child : child.FindChild(name)) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Moves the object to another parent, above the children that are there.</summary>
    /// <param name="stay">Whether it keeps its place on the screen; else its place in the parent.</param>
    public void MoveTo(SceneObject parent, bool stay = true)
    {
        if (parent == Parent || IsDestroyed)
            return;
        if (parent == this || parent.IsBelow(this))
            throw new InvalidOperationException($"{Name} can't move into itself.");

        var matrix = ToWorld;
        var old = Parent;
        old?.children.Remove(this);
        Parent = parent;
        parent.children.Add(this);
        PlaceChanged(sizeToo: true);
        if (stay)
            PutAt(matrix);

        old?.LayoutChanged();
        parent.LayoutChanged();
        Refresh();
    }

    /// <summary>Whether the object lies below <see cref="Stage.Frozen"/>.</summary>
    public bool IsFrozen => Stage.Frozen is { } frozen && IsBelow(frozen);

    public bool IsBelow(SceneObject other)
    {
        for (var thing = Parent; thing != null; thing = thing.Parent)
        {
            if (thing == other)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Removes the object and all below it at the end of the frame. It counts as absent at once: it is no longer drawn,
    /// and only the callbacks that end its life are still called.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;

        MarkDestroyed();
        Parent?.LayoutChanged();
        Stage.Screen.Redraw();
        Stage.Doom(this);
    }

    /// <summary>Removes the object and all below it before this returns.</summary>
    public void DestroyNow()
    {
        if (hasEnded)
            return;

        hasEnded = true;
        if (!IsDestroyed)
            Parent?.LayoutChanged();
        MarkDestroyed();
        isOn = false;
        UpdateActive();
        End();
        Parent?.children.Remove(this);
        Parent = null;
        OwnScene = null;
        Stage.Screen.Redraw();
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";

    internal void Forget(Component component)
    {
        components.Remove(component);
        Stage.Screen.Redraw();
    }

    void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var child in children)
            child.MarkDestroyed();
    }

    void End()
    {
        Stage.Routines.StopAll(this);
        Stage.Tweens.StopAll(this);
        foreach (var component in components.ToArray())
            component.Destroy();
        foreach (var child in children.ToArray())
            child.End();
    }

    /// <summary>Brings the callbacks of the whole subtree in line with what is switched on.</summary>
    void Refresh()
    {
        if (UpdateActive())
        {
            CreateAll();
            WorkAll();
        }
    }

    /// <returns>Whether the object is active now.</returns>
    bool UpdateActive()
    {
        var active = isOn && Parent?.IsActive != false;
        if (active == IsActive)
            return active;

        IsActive = active;
        if (!active)
        {
            Stage.Routines.StopAll(this);
            foreach (var component in components.ToArray())
                component.Work(IsActive && component.Enabled); // one before it may have switched the object on again
        }

        foreach (var child in children.ToArray())
            child.UpdateActive();
        return active;
    }

    void CreateAll()
    {
        if (!IsActive || IsDestroyed)
            return;

        for (var i = 0; i < components.Count; i++)
            components[i].Create();

        // This loops over a copy, since some children move elsewhere when they are created, for example to survive
        // their scene.
        foreach (var child in children.ToArray())
            child.CreateAll();
    }

    void WorkAll()
    {
        for (var i = 0; i < components.Count && IsActive && !IsDestroyed; i++)
            components[i].Work(components[i].Enabled);
        foreach (var child in children.ToArray())
            child.WorkAll();
    }
}
