namespace Glyphora.Minigames;

/// <summary>Removes things that have fallen below the lower edge of the component's object.</summary>
/// <param name="things">The parent of these things.</param>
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
