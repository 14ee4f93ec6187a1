using System.Numerics;

namespace Glyphora.Client;

/// <summary>Places things by their position, where no flow lays them out.</summary>
public static class Pins
{
    /// <summary>Adds an object at a position from the middle, which no layout moves.</summary>
    public static SceneObject Pin(this SceneObject thing, string name, Vector2 at, Vector2 size)
    {
        var place = new SceneObject(name, thing) { Position = at, Size = size };
        place.Add(new LayoutItem { IsIgnored = true });
        return place;
    }

    /// <summary>Adds one line of text.</summary>
    public static Label Caption(this SceneObject place, TextStyle style, string text = "") =>
        place.Add(new Label(text, style) { Wraps = false, SmallestFit = 0.6f });

    /// <summary>Adds one line that a player has written. It is shown without formatting.</summary>
    public static Label Quote(this SceneObject place, TextStyle style) =>
        place.Add(new Label("", style) { Wraps = false, HasTags = false, SmallestFit = 0.4f });

    public static Artwork Draw(this SceneObject place, string picture = "") =>
        place.Add(new Artwork { Name = picture });

    /// <summary>Makes any object a button that shrinks when it is pressed.</summary>
    public static void Pressable(this SceneObject thing, Action click)
    {
        thing.Add<Engine.Button>().Clicked += click;
        thing.Add<TZButtonSound>();
        thing.Add(new MultiGraphicButton
        {
            ScalingTransforms = [thing],
            PressedScale = new(0.94f),
            ScaleTransitionType = ScaleTransitionType.Animated,
        });
    }
}
