using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>A panel that lies over the calendar, in the same window.</summary>
public abstract class Panel : Component
{
    protected static SceneObject Over(SceneObject window, string name)
    {
        var place = new SceneObject(name, window).Fill();
        new SceneObject("Dark", place).CoverScreen()
            .Add(new Sheet(Theme.Skin.Shadow.Opacity(0.85f)) { IsTouchable = true });
        place.Fade(1, 0.25f, from: 0);
        return place;
    }

    protected virtual void Close() => Object.Destroy();
}
