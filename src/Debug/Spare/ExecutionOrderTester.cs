/*
 * Logs the callbacks that its object receives, so that their order can be read afterwards. Each
 * override hands its own switch and its own name to Tell, which writes a line only when that
 * switch and DoLog are both on. The switches can be set only while the object is being created.
 */
namespace Glyphora.Debug.Spare;

/// <summary>Writes into the log which callbacks its object gets, in their order.</summary>
public sealed class ExecutionOrderTester : Component
{
    public bool DoLog { get; init; } = true;

    public bool Create { get; init; } = true;
    public bool Enable { get; init; } = true;
    public bool Start { get; init; } = true;
    /// <summary>
    /// Off by default, as this callback and the two updates below come again and again and would
    /// flood the log.
    /// </summary>
    public bool FixedStep { get; init; }
    public bool Update { get; init; }
    public bool LateUpdate { get; init; }
    public bool Disable { get; init; } = true;
    public bool Destroy { get; init; } = true;

    /// <summary>Whether it writes errors instead of warnings, to stand out.</summary>
    public bool UseErrors { get; init; }

    protected override void OnCreate() => Tell(Create, nameof(OnCreate));

    protected override void OnEnable() => Tell(Enable, nameof(OnEnable));

    protected override void OnStart() => Tell(Start, nameof(OnStart));

    protected override void OnFixedStep() => Tell(FixedStep, nameof(OnFixedStep));

    protected override void OnUpdate() => Tell(Update, nameof(OnUpdate));

    protected override void OnLateUpdate() => Tell(LateUpdate, nameof(OnLateUpdate));

    protected override void OnDisable() => Tell(Disable, nameof(OnDisable));

    protected override void OnDestroy() => Tell(Destroy, nameof(OnDestroy));

    void Tell(bool isWanted, string stage)
    {
        if (!DoLog || !isWanted)
            return;

        // OnStart on an object named "fox 1" gives "[ExecutionOrderTester] - OnStart: fox 1".
        var text = $"[ExecutionOrderTester] - {stage}: {Object.Name}";
        if (UseErrors)
            Log.Error(text);
        else
            Log.Warning(text);
    }
}
