namespace Glyphora.Debug;

/// <summary>
/// Layers for testers, which lie above everything else in the game: above popups, lessons, advertisements and the fades
/// between two scenes. They stay when the scene changes.
/// </summary>
static class Overlay
{
    // From below to above.
    public const int Mocks = 20_000, Tab = 20_001, Pins = 20_002, Hud = 20_003, Panel = 20_004, TextOverPanel = 20_005;
    public const int Notice = 20_006;

    public static T Add<T>(int order) where T : Component, new()
    {
        var layer = new SceneObject(typeof(T).Name, Stage.Current.Scenes.Lasting.Ground, active: false).Fill();
        layer.Add(new Raised { Order = order });
        var added = layer.Add<T>();
        layer.IsOn = true;
        return added;
    }
}
