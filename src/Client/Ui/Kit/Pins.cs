using System.Numerics;

namespace Glyphora.Client;

/// <summary>For what is composed by hand, piece by piece, where no flow lays it out.</summary>
public static class Pins
{
    /// <summary>A place on something, from its middle, that no layout moves.</summary>
    public static SceneObject Pin(this SceneObject thing, string name, Vector2 at, Vector2 size)
    {
        var place = new SceneObject(name, thing) { Position = at, Size = size };
        place.Add(new LayoutItem { IsIgnored = true });
        return place;
    }

    /// <summary>One line of text there.</summary>
    public static Label Caption(this SceneObject place, TextStyle style, string text = "") =>
        place.Add(new Label(text, style) { Wraps = false, SmallestFit = 0.6f });

    /// <summary>One line that a player wrote, drawn as it is.</summary>
    public static Label Quote(this SceneObject place, TextStyle style) =>
        place.Add(new Label("", style) { Wraps = false, HasTags = false, SmallestFit = 0.4f });

    public static Artwork Draw(this SceneObject place, string picture = "") =>
        place.Add(new Artwork { Name = picture });

    /// <summary>Makes any picture a button that gives under the finger.</summary>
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
