namespace Glyphora.Debug;

/// <summary>The pages of this game, each made when it is first needed.</summary>
public sealed class OptionPages
{
    static readonly Type[] Types =
    [
        .. typeof(OptionPages).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(OptionPage)) && type.IsDefined(typeof(PageAttribute), false))
            .OrderBy(OptionPage.NameOf),
    ];

    readonly Dictionary<Type, OptionPage> made = [];

    public static IEnumerable<string> Names => Types.Select(OptionPage.NameOf);

    public static IEnumerable<OptionPage> All => Types.Select(Get);

    public static T Get<T>() where T : OptionPage, new() => (T)Get(typeof(T));

    public static T? FindMade<T>() where T : OptionPage =>
        Stage.One<OptionPages>().made.GetValueOrDefault(typeof(T)) as T;

    /// <returns>Null when there is no page of this name.</returns>
    public static OptionPage? Find(string name)
    {
        var type = Types.FirstOrDefault(one => OptionPage.NameOf(one).Equals(name, StringComparison.OrdinalIgnoreCase));
        return type == null ? null : Get(type);
    }

    /// <returns>Null when there is no such page, or no such option on it.</returns>
    public static Option? FindOption(string page, string member) =>
        Find(page)?.Options.FirstOrDefault(option => option.Name.Equals(member, StringComparison.OrdinalIgnoreCase));

    internal static OptionPage Get(Type type)
    {
        var made = Stage.One<OptionPages>().made;
        if (!made.TryGetValue(type, out var page))
            made[type] = page = (OptionPage)Activator.CreateInstance(type)!;
        return page;
    }
}
