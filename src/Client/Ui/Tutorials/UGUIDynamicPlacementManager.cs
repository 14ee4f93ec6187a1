namespace Glyphora.Client;

/// <summary>The named places of the screen at which things can be put.</summary>
public enum DynamicPlacementLocation
{
    none,
    bottomCenter,
}

/// <summary>Creates tooltips and similar things, for their targets or for places that screens offer.</summary>
public sealed class UGUIDynamicPlacementManager : MonoSingleton<UGUIDynamicPlacementManager>
{
    const string Folder = "Tooltips";

    readonly Dictionary<DynamicPlacementLocation, DynamicPlacementPoint> placementPoints = [];
    PrefabsFromFolder prefabsFromFolder = null!;

    public static void Register(Templates templates) =>
        templates.Add(Folder, new(nameof(DynamicToolTip), DynamicToolTip.Furnish));

    /// <summary>Creates a tooltip or similar thing of this type.</summary>
    /// <returns>Null when there is no such kind or place.</returns>
    public T? PlaceGameObject<T>(DynamicPlacementLocation loc = DynamicPlacementLocation.none) where T : Component
    {
        var point = placementPoints.GetValueOrDefault(loc);
        if (loc != DynamicPlacementLocation.none && point == null)
        {
            Log.Error($"No placement point found/set at {loc} Destroying prefab");
            return null;
        }

        var made = prefabsFromFolder.LoadStrictlyTypeNamedPrefab<T>(allowMultiple: true);
        if (made != null)
            point?.PlaceObject(made.Object);
        return made;
    }

    public void TryToAddPlacementPoint(DynamicPlacementPoint point, DynamicPlacementLocation location)
    {
        if (!placementPoints.TryAdd(location, point))
            Log.Error($"Duplicate placement points with position of {location}");
    }

    /// <summary>Removes a point, unless another one has replaced it.</summary>
    public void RemovePlacementPoint(DynamicPlacementPoint point, DynamicPlacementLocation location)
    {
        if (placementPoints.GetValueOrDefault(location) == point)
            placementPoints.Remove(location);
    }

    protected override void InitMonoSingleton() =>
        prefabsFromFolder = Object.Add(new PrefabsFromFolder { Folder = Folder });
}

/// <summary>Offers its object as a place.</summary>
public sealed class DynamicPlacementPoint : Component
{
    public required DynamicPlacementLocation MyLocation { get; init; }

    public void PlaceObject(SceneObject thing)
    {
        thing.MoveTo(Object);
        thing.ResetLocal();
        thing.IsOn = true;
    }

    protected override void OnStart() =>
        UGUIDynamicPlacementManager.Instance?.TryToAddPlacementPoint(this, MyLocation);

    protected override void OnDestroy() =>
        UGUIDynamicPlacementManager.Instance?.RemovePlacementPoint(this, MyLocation);
}
