namespace Glyphora.Client;

/// <summary>Explains something when it is tapped.</summary>
public sealed class DynamicToolTipButton : MyButton
{
    SceneObject? currentToolTip;

    public bool TopToolTip { get; init; } = true;

    /// <summary>What the tooltip points at; the button itself when nothing is said.</summary>
    public SceneObject? ToolTipOwner { get; init; }

    public string TooltipLocKey { get; init; } = "";

    public string ToolTipText { get; init; } = "";

    protected override void OnButtonClick()
    {
        base.OnButtonClick();
        if (currentToolTip.Alive() != null)
            return;

        var tip = UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>();
        currentToolTip = tip?.Object;
        tip?.ShowToolTip(ToolTipOwner ?? Object, Texts.Say(TooltipLocKey, ToolTipText), TopToolTip);
    }
}
