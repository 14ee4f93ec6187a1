using System.Collections;

namespace Glyphora.Engine;

/// <summary>
/// What a scene object can do. Override the callbacks you need; the others cost nothing.
/// The order of a life: created, enabled, started, updated every frame, disabled, destroyed.
/// </summary>
public abstract class Component : IMortal
{
    bool enabled = true;
    bool hasEnded;

    protected Component() => IsTouched = this is ITouched;

    /// <summary>The object that carries this component.</summary>
    public SceneObject Object { get; private set; } = null!;

    /// <summary>
    /// Whether the component is switched on. It works while its object is active too, see <see cref="IsWorking"/>.
    /// </summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            if (IsCreated)
                Work(value && Object.IsActive);
        }
    }

    /// <summary>Whether the component is created and enabled, and its object is active.</summary>
    public bool IsWorking { get; private set; }

    /// <summary>When it began to work, by the stage's real clock.</summary>
    internal double WorkingSince { get; private set; }

    /// <summary>
    /// Whether the component counts as absent. It does from the moment its object is to be destroyed.
    /// </summary>
    public bool IsDestroyed => hasEnded || Object is { IsDestroyed: true };

    internal bool IsCreated { get; private set; }

    /// <summary>
    /// Whether the component is an <see cref="ITouched"/>. This is stored, since it is asked of all components whenever
    /// the pointer moves.
    /// </summary>
    internal bool IsTouched { get; }

    internal bool IsStarted { get; set; }

    protected Stage Stage => Object.Stage;

    /// <summary>A component of the same object.</summary>
    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Runs a routine that ends with this component's object, or when that is switched off.</summary>
    public Routine Run(IEnumerator steps) => Stage.Routines.Run(steps, Object);

    /// <summary>Ends all routines of this component's object.</summary>
    public void StopRoutines() => Stage.Routines.StopAll(Object);

    /// <summary>Removes the component; the object stays.</summary>
    public void Remove()
    {
        if (IsDestroyed)
            return;

        Object.Forget(this);
        Destroy();
    }

    /// <summary>Tells that the component looks different now. Without this call, the old picture stays.</summary>
    protected void Redraw()
    {
        if (IsWorking)
            Object.Redraw();
    }

    /// <summary>Runs once, inside the call that makes the object active for the first time.</summary>
    protected internal virtual void OnCreate()
    {
    }

    protected internal virtual void OnEnable()
    {
    }

    /// <summary>Runs once, before the first update, when everything around has been created.</summary>
    protected internal virtual void OnStart()
    {
    }

    protected internal virtual void OnFixedStep()
    {
    }

    protected internal virtual void OnUpdate()
    {
    }

    protected internal virtual void OnLateUpdate()
    {
    }

    /// <summary>
    /// Called when the object's rectangle has another size. This may come before <see cref="OnCreate"/>.
    /// </summary>
    protected internal virtual void OnSizeChanged()
    {
    }

    /// <summary>Called when the game was minimised or restored.</summary>
    protected internal virtual void OnPause(bool paused)
    {
    }

    protected internal virtual void OnDisable()
    {
    }

    protected internal virtual void OnDestroy()
    {
    }

    internal void Attach(SceneObject owner) => Object = Object == null
        ? owner
        : throw new InvalidOperationException($"{GetType().Name} already belongs to {Object.Name}.");

    internal void Create()
    {
        if (IsCreated || hasEnded)
            return;

        IsCreated = true;
        try
        {
            OnCreate();
        }
        catch (Exception exception)
        {
            Log.Error($"{GetType().Name} on {Object.Name} could not be created", exception);
        }
    }

    internal void Work(bool working)
    {
        if (IsWorking == working || hasEnded || !IsCreated)
            return;

        IsWorking = working;
        try
        {
            if (working)
            {
                WorkingSince = Stage.Clock.RealNow;
                Stage.Callbacks.Add(this);
                OnEnable();
            }
            else
            {
                Stage.Callbacks.Remove(this);
                OnDisable();
            }
        }
        catch (Exception exception)
        {
            Log.Error($"{GetType().Name} on {Object.Name} could not be switched {(working ? "on" : "off")}", exception);
        }
    }

    internal void ChangeSize()
    {
        try
        {
            OnSizeChanged();
        }
        catch (Exception exception)
        {
            Log.Error($"{GetType().Name} on {Object.Name} could not follow its size", exception);
        }
    }

    internal void Destroy()
    {
        Work(false);
        if (hasEnded)
            return;

        hasEnded = true;
        if (IsCreated)
            Log.Try(OnDestroy, $"{GetType().Name} on {Object.Name} could not be destroyed");
    }
}
