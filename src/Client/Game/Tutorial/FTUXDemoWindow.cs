namespace Glyphora.Client;

/// <summary>The lesson of the first level.</summary>
public abstract class FTUXDemoWindow : Ui.Popup
{
    protected override void OnEnable() => TZFTUXManager.Instance.Show(this);

    protected override void OnDisable() => TZFTUXManager.Instance.Show(null);
}
