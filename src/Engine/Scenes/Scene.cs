using System.Numerics;

namespace Glyphora.Engine;

/// <summary>A loaded scene. All its objects stand on its ground, which is as large as the canvas.</summary>
public sealed class Scene
{
    internal Scene(string name, Stage stage)
    {
        Name = name;
        Ground = new(name, null, stage, active: false) { OwnScene = this, Size = stage.Screen.Canvas };
    }

    public string Name { get; }

    /// <summary>Switch it off to hide the scene and put it to sleep.</summary>
    public SceneObject Ground { get; }

    public bool IsLoaded { get; internal set; }

    internal void Fit(Vector2 canvas) => Ground.Size = canvas;
}
