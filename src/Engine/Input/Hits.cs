using System.Numerics;

namespace Glyphora.Engine;

/// <summary>Finds what lies under a point: of all that covers it, the thing that is drawn last.</summary>
sealed class Hits
{
    readonly RaisedThings raised = new();
    Vector2 point;
    uint layers;
    SceneObject? top, wanted;

    /// <param name="at">In design units, as the camera sees them.</param>
    /// <param name="including">An object that counts although it can't be touched.</param>
    public SceneObject? Find(IReadOnlyList<Scene> scenes, Vector2 at, uint ofLayers, SceneObject? including = null)
    {
        point = at;
        layers = ofLayers;
        wanted = including;
        top = null;
        for (var i = 0; i < scenes.Count; i++)
            Look(scenes[i].Ground, isOpen: true);

        // A raised object can be touched even where its place in the tree is blocked or cut off.
        while (raised.TakeLowest(out var thing, out _))
            LookAt(thing, thing.Get<Group>() is not { IsWorking: true, ReceivesTouches: false });

        return top;
    }

    void Look(SceneObject thing, bool isOpen)
    {
        if (!thing.IsActive || thing.IsDestroyed)
            return;

        foreach (var component in thing.ComponentSpan)
        {
            if (component is Raised { IsWorking: true } above)
            {
                raised.Add(above);
                return;
            }

            if (component is Group { IsWorking: true } group)
                isOpen = group.ReceivesTouches && (isOpen || group.IgnoresParents);
        }

        LookAt(thing, isOpen);
    }

    void LookAt(SceneObject thing, bool isOpen)
    {
        var isCut = false;
        var isTouchable = thing == wanted;
        foreach (var component in thing.ComponentSpan)
        {
            if (!component.IsWorking)
                continue;

            isCut |= component is Clip;
            isTouchable |= isOpen && (component.IsTouched || component is Graphic { IsTouchable: true });
        }

        var isHit = (isTouchable || isOpen && isCut) && thing.Covers(point);
        if (isTouchable && isHit && (layers >> thing.Layer & 1) != 0)
            top = thing;

        // Even under a closed group or outside a mask there may be something raised.
        isOpen &= !isCut || isHit;
        foreach (var child in thing.ChildSpan)
            Look(child, isOpen);
    }
}
