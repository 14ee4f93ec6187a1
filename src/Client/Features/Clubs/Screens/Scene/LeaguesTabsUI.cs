using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A tab on the upper edge of a board. The open one stands before the board, the others behind it.</summary>
public sealed class LeaguesTabsUI : Painting, IText
{
    public const float Height = 124;

    readonly Engine.Toggle toggle = new();

    public required string Text { get; init; }

    public required string Picture { get; init; }

    /// <summary>What is new on the tab's page, such as a number; "" for nothing.</summary>
    public string Badge { get; set => Change(ref field, value); } = "";

    /// <summary>The page that shows while the tab is open.</summary>
    public required SceneObject Page { get; init; }

    public bool IsOpen => toggle.IsOn;

    protected override object State => (Text, Picture, Badge, IsOpen);

    public void Open()
    {
        if (!IsOpen)
            toggle.Click();
    }

    internal LeaguesTabsUI AddTo(SceneObject place)
    {
        place.Add(this);
        place.Add(toggle).Toggled += OnToggled;
        place.Add<TZButtonSound>();
        return this;
    }

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 30, 40);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var tone = IsOpen ? look.Skin.Info : look.Skin.Quiet;
        var tab = IsOpen ? box : box.Moved(0, 12) with { Bottom = box.Bottom + 20 };
        var face = Painters.Button.Plate(canvas, look, tab, tone, corner: look.Skin.Corners.Row);
        var style = IsOpen ? tone.Label(34) : look.Skin.Note.Scaled(32 / 34f);
        look.Pictures.Show(canvas, Picture, new(face.MidX, face.Top + (IsOpen ? 26 : 14)), IsOpen ? 84 : 66);
        look.Letters.Write(canvas, Text, new(face.MidX, face.Top + (IsOpen ? 86 : 63)), style, face.Width - 28);
        if (Badge != "")
            Painters.Badge.Count(canvas, look, new(face.Right - 30, face.Top + 6), Badge);
    }

    void OnToggled(bool isOn)
    {
        toggle.IsInteractable = !isOn;
        Object.SiblingIndex = isOn ? int.MaxValue : 0;
        Page.IsOn = isOn;
        if (isOn && IsWorking)
            Page.Fade(1, 0.15f, from: 0);
        Repaint();
    }
}
