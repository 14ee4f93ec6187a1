namespace Glyphora.Debug;

/// <summary>
/// A ladybird that looks in at the window's left edge, where no button reaches. A double click on it opens the panel.
/// </summary>
sealed class DebugTab : Component
{
    const double Patience = 0.4;

    double lastClick = -1;

    protected override void OnCreate()
    {
        var tab = new SceneObject("DebugTab", Object)
        {
            Anchor = new(0.5f, 0.5f), Pivot = new(0, 0.5f), Size = new(22, 90), Tag = HideVLMDebug.TabTag,
        };
        tab.Add(new Group { Alpha = HideVLMDebug.Hidden ? 0 : 1 });
        tab.Add(new Sheet(Theme.Skin.Felt.Shade.WithAlpha(150)) { Radius = 8 });
        tab.Add(new Mask()); // the ladybird peeps in at the edge
        new SceneObject("Picture", tab) { Anchor = new(0, 0.5f), Size = new(40), Rotation = -90 }
            .Add(new Picture("ladybird"));
        tab.Add(new Shaped(_ => tab.Position = new(-Stage.Screen.View.X / 2, Stage.Screen.Canvas.Y * 0.18f)));
        tab.Add(new Button()).Clicked += Click;

        void Click()
        {
            var isSecond = Stage.Clock.RealNow - lastClick < Patience;
            lastClick = isSecond ? -1 : Stage.Clock.RealNow;
            if (isSecond)
                DebugPanel.Instance?.Toggle();
            else if (!HideVLMDebug.Hidden)
                tab.Punch(0.2f, 0.3f).InRealTime();
        }
    }
}
