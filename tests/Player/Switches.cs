using System.Globalization;
using System.Reflection;
using System.Reflection.Emit;
using Glyphora.Client;

namespace Glyphora.Player;

/// <summary>Makes a product that doesn't exist: this one, with a switch overridden.</summary>
public static class Switches
{
    /// <param name="name">
    /// A virtual property of the product's behaviours that is true or false, a number or a text.
    /// </param>
    public static void Set(string name, object value)
    {
        var product = App.GetBehavior();
        if (Override(product.MetaGameBehavior, name, value) is { } meta)
            product.MetaGameBehavior = meta;
        else
        {
            product.GameplayBehavior = Override(product.GameplayBehavior, name, value) ??
                throw new Failure($"The product has no switch {name}.");
        }
    }

    static T? Override<T>(T behavior, string name, object value) where T : class
    {
        if (behavior.GetType().GetProperty(name)?.GetMethod is not { IsVirtual: true } getter)
            return null;

        var type = AssemblyBuilder.DefineDynamicAssembly(new($"With{name}"), AssemblyBuilderAccess.Run)
            .DefineDynamicModule(name).DefineType($"With{name}", TypeAttributes.Public, behavior.GetType());
        var answer = type.DefineField(name, getter.ReturnType, FieldAttributes.Public | FieldAttributes.Static);
        var code = type
            .DefineMethod(getter.Name, MethodAttributes.Public | MethodAttributes.Virtual, getter.ReturnType, [])
            .GetILGenerator();
        code.Emit(OpCodes.Ldsfld, answer);
        code.Emit(OpCodes.Ret);

        var made = type.CreateType();
        made.GetField(name)!.SetValue(null, Convert.ChangeType(value, getter.ReturnType, CultureInfo.InvariantCulture));
        return (T)Activator.CreateInstance(made)!;
    }
}
