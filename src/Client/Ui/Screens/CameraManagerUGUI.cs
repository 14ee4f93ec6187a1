namespace Glyphora.Client;

/// <summary>
/// Lets a full screen switch off everything behind it and later restore exactly what was on before. Several screens can
/// lie above each other.
/// </summary>
public sealed class CameraManagerUGUI : MonoSingletonSelfGenerating<CameraManagerUGUI>
{
    readonly List<CameraOperatorUGUI> cameras = [];
    readonly Stack<Dictionary<CameraOperatorUGUI, bool>> cameraSnapshots = [];

    public void AddCamera(CameraOperatorUGUI camera)
    {
        if (!cameras.Contains(camera))
            cameras.Add(camera);
    }

    public void RemoveCamera(CameraOperatorUGUI camera) => cameras.Remove(camera);

    /// <summary>Remembers which cameras are on now.</summary>
    public void TakeCameraStateSnapshot() =>
        cameraSnapshots.Push(cameras.ToDictionary(camera => camera, camera => camera.IsCameraActive));

    /// <summary>Switches off the cameras of the last snapshot.</summary>
    public void DisableSnapshottedCameras()
    {
        if (!cameraSnapshots.TryPeek(out var snapshot))
            return;

        foreach (var camera in cameras.Where(snapshot.ContainsKey))
            camera.IsCameraActive = false;
    }

    /// <summary>Restores the cameras to the last snapshot, and removes it.</summary>
    public void RestoreCameraStateSnapshot()
    {
        if (!cameraSnapshots.TryPop(out var snapshot))
            return;

        foreach (var camera in cameras.Where(snapshot.ContainsKey))
            camera.IsCameraActive = snapshot[camera];
    }
}

/// <summary>
/// Marks an object that full screens switch off. It stays active meanwhile, but is neither seen nor touched.
/// </summary>
public sealed class CameraOperatorUGUI : Component
{
    Group canvas = null!;
    float alpha = 1;

    public bool IsCameraActive
    {
        get => canvas.Alpha > 0;
        set
        {
            if (value == IsCameraActive)
                return;

            if (!value)
                alpha = canvas.Alpha;
            canvas.Alpha = value ? alpha : 0;
            canvas.ReceivesTouches = value;
            if (value)
                Bus.Post(this, Notifications.ToggleCellBestFitQuickly);
        }
    }

    protected override void OnCreate()
    {
        canvas = Object.GetOrAdd<Group>();
        CameraManagerUGUI.Instance.AddCamera(this);
    }

    protected override void OnDestroy()
    {
        if (!Stage.IsQuitting && CameraManagerUGUI.InstanceExists)
            CameraManagerUGUI.Instance.RemoveCamera(this);
    }
}
