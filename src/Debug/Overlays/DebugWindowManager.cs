namespace Glyphora.Debug;

/// <summary>Keeps one of each of the testers' own windows, made when it is first asked for.</summary>
public sealed class DebugWindowManager : MonoSingletonSelfGenerating<DebugWindowManager>, ILasting
{
    const string Folder = "Debug";

    PrefabsFromFolder prefabs = null!;

    public T? GetWindow<T>() where T : Component => prefabs.LoadStrictlyTypeNamedPrefab<T>();

    public T? ShowWindow<T>() where T : Component
    {
        var window = GetWindow<T>();
        window?.Object.IsOn = true;
        return window;
    }

    protected override void OnCreate()
    {
        Object.Fill();
        Object.Add(new Raised { Order = Overlay.Mocks });
        prefabs = Object.Add(new PrefabsFromFolder { Folder = Folder });
        Stage.One<Templates>().Add(Folder, Template.Of<VLM_MocksViewer>());
    }
}
