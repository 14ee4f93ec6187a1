using System.Collections;
using System.Reflection;

namespace Glyphora.Engine;

/// <summary>Calls methods by their name. Features that don't know each other speak this way.</summary>
public static class Messages
{
    const BindingFlags Anywhere = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    sealed class Methods : Dictionary<(Type, string), MethodInfo?>;

    /// <summary>
    /// Calls the method of that name on every component of an active object that has one, with the record if the
    /// method takes one. A method that yields steps runs as a routine. Failures are logged, and the others are still
    /// called.
    /// </summary>
    /// <returns>How many components had such a method.</returns>
    public static int Send(this SceneObject receiver, string method, object? record = null)
    {
        if (!receiver.IsActive || receiver.IsDestroyed)
            return 0;

        var heard = 0;
        foreach (var component in receiver.Components.ToArray())
        {
            if (!component.IsDestroyed && component.Call(method, record))
                heard++;
        }

        return heard;
    }

    /// <summary>Calls the method of that name, if the component has one.</summary>
    /// <returns>Whether it has.</returns>
    public static bool Call(this Component receiver, string method, object? record = null)
    {
        if (Find(receiver.GetType(), method) is not { } found)
            return false;

        try
        {
            object?[]? records = found.GetParameters().Length == 0 ? null : [record];
            if (found.Invoke(receiver, BindingFlags.DoNotWrapExceptions, null, records, null) is IEnumerator steps)
                receiver.Run(steps);
        }
        catch (Exception exception)
        {
            Log.Error($"{receiver.GetType().Name} on {receiver.Object.Name} failed at {method}", exception);
        }

        return true;
    }

    /// <summary>Whether the component has a method of that name to be called.</summary>
    public static bool AnswersTo(this Component receiver, string method) => Find(receiver.GetType(), method) != null;

    static MethodInfo? Find(Type type, string name)
    {
        var known = Stage.One<Methods>();
        if (known.TryGetValue((type, name), out var method))
            return method;

        for (var owner = type; method == null && owner != null; owner = owner.BaseType)
        {
            method = owner.GetMethods(Anywhere | BindingFlags.DeclaredOnly)
                .FirstOrDefault(candidate => candidate.Name == name && candidate.GetParameters().Length < 2);
        }

        return known[(type, name)] = method;
    }
}
