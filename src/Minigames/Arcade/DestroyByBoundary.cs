namespace Glyphora.Minigames;

/// <summary>Removes what has fallen out of its object's lower edge.</summary>
/// <param name="things">Their parent.</param>
public sealed class DestroyByBoundary(SceneObject things) : Component
{
    protected override void OnLateUpdate()
    {
        for (var i = things.Children.Count - 1; i >= 0; i--)
        {
            var thing = things.Children[i];
            if (Object.FromWorld(thing.ToWorld.Translation).Y + thing.Size.Length() < Object.Box.Top)
                thing.Destroy();
        }
    }
}
