namespace Glyphora.Client.Spare;

/// <summary>A button that shows a tooltip when it is tapped.</summary>
public sealed class DynamicToolTipButton : MyButton
{
    SceneObject? currentToolTip;

    public bool TopToolTip { get; init; } = true;

    /// <summary>The object at which the tooltip points. By default, it is the button itself.</summary>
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
