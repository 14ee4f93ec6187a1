namespace Glyphora.Client;

/// <summary>Something that can be made again and again, such as a manager or a popup.</summary>
/// <param name="Build">Adds everything to a new object, which is then switched on.</param>
public sealed record Template(string Name, Action<SceneObject> Build, string Tag = "")
{
    /// <summary>An object with a single component.</summary>
    public static Template Of<T>(string tag = "") where T : Component, new() =>
        new(typeof(T).Name, thing => thing.Add<T>(), tag);

    public SceneObject Instantiate(SceneObject? parent = null, bool active = true)
    {
        var thing = new SceneObject(Name, parent, active: false) { Tag = Tag };
        Build(thing);
        thing.IsOn = active;
        return thing;
    }
}
